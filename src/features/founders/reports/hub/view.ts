/*
 * Builds the rows of the hub, group by group, from a parsed answer or from none at all. hubVM
 * walks HUB_GROUPS, so the set and order of rows come from there and not from the answer. For a
 * report with an entry, piecesOf wraps the headline in readers that give null for a missing
 * figure, and the key's function in SUB turns these into pieces of text. rowVM joins the pieces
 * and settles delta, spark, badge and period.
 */
import { type JsonRecord, numberOf, trimmedOf } from '@/core/feature/parse';
import { formatNumber } from '@/core/format/numbers';

import { counted, storeCopy, whole } from '../../copy/amounts';
import { type FoundersCopy, type FoundersWord, joinCopy, msg } from '../../copy/copy';
import { compactCopy, compactIqdCopy, type DeltaVM, deltaVM, pctText } from '../../copy/figures';
import { periodCopy } from '../../copy/period';
import { STORES } from '../../data/readers';
import { REPORT_COLORS } from '../../kit/palette';
import type { FilledTone } from '../../kit/tones';
import { parsePeriodEcho } from '../../report-wire/envelope';
import { echoCopy, reportTitle } from '../../report-wire/reportCopy';
import { HUB_GROUPS, type HubGroup, type ReportKey } from '../../report-wire/reportKeys';
import type { ReportsHub } from './parse';

export interface HubRowVM {
  readonly key: ReportKey;
  readonly title: FoundersCopy;
  readonly sub: FoundersCopy | null;
  readonly delta: DeltaVM | null;
  /**
   * Null as well when a badge takes its place.
   */
  readonly spark: { readonly values: readonly number[]; readonly color: string } | null;
  readonly badge: { readonly text: string; readonly tone: FilledTone } | null;
  readonly period: FoundersCopy | null;
}

export interface HubGroupVM {
  readonly group: HubGroup;
  readonly title: FoundersCopy;
  readonly rows: readonly HubRowVM[];
}

/**
 * Drawn from the groups themselves, so a key added to a group fails to compile until SUB and
 * USUAL_PERIOD know it.
 */
type HubKey = (typeof HUB_GROUPS)[HubGroup][number];

/** What a report covers when the server has not said it. Sales follow the period of the list. */
const USUAL_PERIOD: Readonly<Record<Exclude<HubKey, 'sales'>, FoundersWord>> = {
  pharmacies: 'period_last_90_days',
  vendaro_top: 'period_this_month',
  market: 'hub_latest',
  targets: 'period_last_quarter',
  stock: 'hub_latest',
  field: 'period_this_week',
  hr: 'period_today',
  debts: 'hub_latest',
};

/**
 * A report that is not listed gets the ink color. Sales is left out because its color depends on
 * the change, which rowVM works out.
 */
const SPARK_COLOR: Readonly<Partial<Record<HubKey, string>>> = {
  market: REPORT_COLORS.ok,
  targets: REPORT_COLORS.warnLine,
  debts: REPORT_COLORS.bad,
};
/**
 * This also decides who may have a badge: a count sent for a report without a tone here is
 * ignored.
 */
const BADGE_TONE: Readonly<Partial<Record<HubKey, FilledTone>>> = { stock: 'bad', field: 'warn' };
/** In dinars. */
const USUAL_MINIMUM = 3_000_000;

/** Of one report's figures: null for one that is missing. */
function piecesOf(headline: JsonRecord, lang: string) {
  const figure = (name: string) => numberOf(headline[name]);
  // Only null stops it, so a zero is still said. Some callers use it just as a guard and ignore
  // the value.
  const say = <Figure>(name: string, copy: (value: number) => Figure): Figure | null => {
    const value = figure(name);
    return value === null ? null : copy(value);
  };
  const number = (name: string, word: Parameters<typeof counted>[1]) =>
    say(name, (value) => counted(lang, word, whole(value) ?? 0));
  const percent = (name: string) => pctText(figure(name), lang);
  return { figure, say, number, percent };
}

type Pieces = ReturnType<typeof piecesOf>;

/**
 * Each function returns its pieces in reading order, with null for one that cannot be said. An
 * empty list means that the report has no sub line.
 */
const SUB: Readonly<Record<HubKey, (of: Pieces, lang: string, headline: JsonRecord) => (FoundersCopy | null)[]>> = {
  sales: ({ say }, lang) =>
    STORES.map((store) =>
      say(`store${store}_iqd`, (iqd) => msg('hub_sales', { store: storeCopy(store), amount: compactCopy(lang, iqd) })),
    ),
  pharmacies: ({ number }) => [number('active', 'n_active'), number('stopped', 'n_stopped')],
  // The total makes sense only beside the count of pharmacies, so it is dropped when the count is
  // missing. With 37 pharmacies, 48.6e6 in total and no min_iqd, the line reads "37 pharmacies
  // over 3M · 48.6M IQD".
  vendaro_top: ({ figure, say }, lang) => {
    const min = compactCopy(lang, figure('min_iqd') ?? USUAL_MINIMUM);
    const over = say('pharmacies', (n) => counted(lang, 'n_vt_over', whole(n) ?? 0, { min }));
    return over ? [over, say('total_iqd', (iqd) => compactIqdCopy(lang, iqd))] : [];
  },
  // Without a class name there is nothing to say. A missing share is told as "no brand of ours is
  // linked", even if a rank was sent; a share of 0 is a figure and takes the normal line.
  market: ({ figure, say, percent }, lang, headline) => {
    const name = trimmedOf(headline['class_name']);
    if (!name) return [];
    if (figure('our_share_pct') === null) return [msg('hub_market_unlinked', { class: name })];
    return [
      msg('hub_market', { class: name, pct: percent('our_share_pct') }),
      say('our_rank', (rank) => msg('rank_n', { rank: formatNumber(Math.round(rank), lang) })),
    ];
  },
  // The period here comes from inside the headline and is not the entry's own period, which rowVM
  // shows apart. A pct of 91 with a last_quarter period from 2026-07-01 gives "91% of the target
  // of Q3 2026"; without a readable period the shorter sentence is used.
  targets: ({ say, percent }, lang, headline) => {
    const period = periodCopy(parsePeriodEcho(headline['period']), lang);
    const pct = percent('pct');
    return [say('pct', () => (period ? msg('hub_targets_period', { pct, period }) : msg('hub_targets', { pct })))];
  },
  stock: ({ number }) => [number('runout', 'n_runout'), number('expiry', 'n_expiring')],
  // The guard on done_pct keeps the sentence from being built around a missing percent.
  field: ({ say, number, percent }) => [
    say('done_pct', () => msg('hub_field_done', { pct: percent('done_pct') })),
    number('flags', 'n_flags'),
  ],
  hr: ({ number }) => [number('staff', 'n_staff'), number('on_leave', 'n_on_leave_today')],
  debts: ({ say, percent }, lang) => [
    say('owed_iqd', (iqd) => msg('hub_owed', { amount: compactIqdCopy(lang, iqd) })),
    say('over90_pct', () => msg('hub_over90', { pct: percent('over90_pct') })),
  ],
};

function rowVM(key: HubKey, hub: ReportsHub | null, lang: string, salesPeriod: FoundersCopy | null): HubRowVM {
  const entry = hub?.reports[key];
  const pieces = entry && piecesOf(entry.headline, lang);
  // The change against last year comes first, and the previous period stands in only when that is
  // missing. A 0 against last year is kept, since ?? passes over null and undefined alone.
  const change = pieces?.figure('store10_vs_ly_pct') ?? pieces?.figure('store10_vs_prev_pct');
  const delta = key === 'sales' ? deltaVM(change, lang) : null;
  const badgeTone = BADGE_TONE[key];
  // A count of 0 gives no badge, which leaves room for the spark: stock with badge 3 shows a "3"
  // and no line, with badge 0 it shows the line.
  const badge = badgeTone && entry?.badge ? { text: formatNumber(entry.badge, lang), tone: badgeTone } : null;
  const salesColor = delta?.tone === 'down' ? REPORT_COLORS.bad : REPORT_COLORS.ok;
  const color = key === 'sales' ? salesColor : (SPARK_COLOR[key] ?? REPORT_COLORS.ink);
  // The period that the entry echoes wins. Failing that, sales takes the period handed in by the
  // caller, which may be null, and the others take their usual one.
  return {
    key,
    title: reportTitle(key),
    sub: entry && pieces ? joinCopy(SUB[key](pieces, lang, entry.headline)) : null,
    delta,
    spark: entry?.spark && !badge ? { values: entry.spark, color } : null,
    badge,
    period: echoCopy(entry?.period ?? null, lang) ?? (key === 'sales' ? salesPeriod : msg(USUAL_PERIOD[key])),
  };
}

/** Without an answer the reports stand there all the same, with no figures. */
export const hubVM = (
  hub: ReportsHub | null,
  lang: string,
  salesPeriod: FoundersCopy | null = null,
): readonly HubGroupVM[] =>
  (Object.keys(HUB_GROUPS) as HubGroup[]).map((group) => ({
    group,
    title: msg(`hub_group_${group}`),
    rows: HUB_GROUPS[group].map((key) => rowVM(key, hub, lang, salesPeriod)),
  }));
