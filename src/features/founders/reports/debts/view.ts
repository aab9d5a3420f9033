/*
 * Turns a parsed debts report into what people read: `debtsVM` for the screen and the paper,
 * `debtsHeadline` for the short summary. The functions are pure, working from the report, the
 * language and, for the aging, a wanted store. Unknown figures stay null and are left out or
 * marked as missing, so they don't read as 0. `STORES` sets the order, and with it which store
 * comes first when none is asked for.
 */
import { formatNumber } from '@/core/format/numbers';
import { sumOf } from '@/core/format/sumOf';

import { counted, storeCopy } from '../../copy/amounts';
import { type FoundersCopy, joinCopy, msg, text } from '../../copy/copy';
import { shortDate } from '../../copy/dates';
import { compactCopy, compactIqdCopy, pctText, sharePcts } from '../../copy/figures';
import { type Store, STORES } from '../../data/readers';
import { REPORT_COLORS } from '../../kit/palette';
import { blank, type HeadlineTile, type HeadlineVM, MISSING, money } from '../frame/headline';
import { type AgingBand, AGING_BANDS, type DebtsReport } from './parse';

const OLD_DEBT_DAYS = 90;
const LATE_DAYS = 30;

/**
 * Typed by band, so a new band doesn't compile until it has a color here.
 */
const AGING_COLORS: Readonly<Record<AgingBand, string>> = {
  d0_30: REPORT_COLORS.okLine,
  d31_60: REPORT_COLORS.warnLine,
  d61_90: REPORT_COLORS.amberDeep,
  d90p: REPORT_COLORS.red,
};

export interface AgingVM {
  /**
   * The store really shown, which can differ from the one asked for.
   */
  readonly store: Store;
  /** All that have such figures. */
  readonly choices: readonly Store[];
  readonly title: FoundersCopy;
  /**
   * One segment per band, also for bands of 0 percent, so the legend stays complete.
   */
  readonly segs: readonly { readonly pct: number; readonly color: string; readonly label: FoundersCopy }[];
}

export interface DebtsVM {
  readonly stores: readonly {
    readonly store: Store;
    readonly big: FoundersCopy | null;
    readonly sub: FoundersCopy | null;
  }[];
  /** Of one store; null when the server has none for either. */
  readonly aging: AgingVM | null;
  readonly chase: readonly {
    readonly key: string;
    readonly acc: string | null;
    readonly store: Store | null;
    readonly title: string;
    readonly sub: FoundersCopy | null;
    readonly amount: FoundersCopy;
    readonly tone: 'bad' | 'warn' | 'stone';
  }[];
  readonly old: FoundersCopy | null;
  readonly stopped: {
    readonly title: FoundersCopy;
    readonly sub: FoundersCopy | null;
    readonly rows: readonly { readonly key: string; readonly title: string; readonly sub: FoundersCopy | null }[];
  } | null;
}

/**
 * A day that can't be formatted is shown as it came, not lost.
 */
const shortDateOrRaw = (day: string, lang: string): string => shortDate(lang, day) ?? day;

function agingVM({ aging }: DebtsReport, lang: string, wanted: Store | null): AgingVM | null {
  const choices = STORES.filter((store) => aging[store]);
  // The wanted store counts only if it has figures. Otherwise, and for null, the first choice is
  // taken: asking for '20' when only '10' has aging gives '10'.
  const store = choices.find((each) => each === wanted) ?? choices[0];
  if (!store) return null;
  // Shares are matched to bands by position, so the segments below must run over the same list.
  // Amounts of 3,000,000 and 1,000,000 in the first and last band give 75, 0, 0 and 25.
  const shares = sharePcts(AGING_BANDS.map((band) => aging[store]?.[band]));
  return {
    store,
    choices,
    title: msg('aging_title', { store: storeCopy(store) }),
    segs: AGING_BANDS.map((band, at) => ({
      pct: shares[at] ?? 0,
      color: AGING_COLORS[band],
      label: msg(`aging_${band}`, { pct: pctText(shares[at], lang) }),
    })),
  };
}

function toneOf(days: number | null): 'bad' | 'warn' | 'stone' {
  // Unknown days count as not late. The limit of 30 is still within bounds, while that of 90
  // already belongs to 'bad', so 'warn' covers 31 to 89 in whole days.
  if (days === null || days <= LATE_DAYS) return 'stone';
  return days >= OLD_DEBT_DAYS ? 'bad' : 'warn';
}

function stoppedVM({ stopped }: DebtsReport, lang: string): DebtsVM['stopped'] {
  // `??` gives way on null but not on 0: a count of 0 hides the part even when rows are present.
  const number = stopped?.count ?? stopped?.rows.length ?? 0;
  if (!stopped || number === 0) return null;
  const { prev_quarter_iqd: bought, rows } = stopped;
  // The position is part of each row's key because a customer's name may occur twice.
  return {
    title: counted(lang, 'stopped_customers', number),
    sub: bought === null ? null : msg('they_bought', { amount: compactIqdCopy(lang, bought) }),
    rows: rows.map(({ customer, store, last_order: last, prev_quarter_iqd: own }, at) => ({
      key: `${customer}-${at}`,
      title: customer,
      sub: joinCopy([
        store && storeCopy(store),
        last ? msg('last_order_on', { date: shortDateOrRaw(last, lang) }) : null,
        own === null ? null : compactIqdCopy(lang, own),
      ]),
    })),
  };
}

/** `store`: whose debts are shown by their age. */
export function debtsVM(report: DebtsReport, lang: string, store: Store | null): DebtsVM {
  const { stores, chase, old } = report;
  // Matters only when the count is neither null nor 0, as otherwise the whole line is left out. An
  // unknown amount then shows as `MISSING` beside the count.
  const oldAmount = old?.amount_iqd ?? null;
  return {
    stores: STORES.flatMap((each) => {
      const of = stores[each];
      // `flatMap` takes an empty list as no entry and the bare object below as one.
      if (!of) return [];
      const { owed_iqd: owed, customers } = of;
      return {
        store: each,
        big: owed === null ? null : compactCopy(lang, owed),
        sub: customers === null ? null : counted(lang, 'n_customers', customers),
      };
    }),
    aging: agingVM(report, lang, store),
    chase: chase.map((debt, at) => {
      // An account can have several debts, so the key adds the position to the account, or to the
      // name when there is none.
      const { customer, cust_acc: acc, days_overdue: days, last_payment: paid } = debt;
      return {
        key: `${acc ?? customer}-${at}`,
        acc,
        store: debt.store,
        title: customer,
        sub: joinCopy([
          debt.store && storeCopy(debt.store),
          days === null ? null : counted(lang, 'n_days', Math.round(days)),
          paid ? msg('paid_last', { date: shortDateOrRaw(paid, lang) }) : msg('no_payment'),
        ]),
        amount: compactCopy(lang, debt.amount_iqd),
        tone: toneOf(days),
      };
    }),
    old: old?.count
      ? counted(lang, 'old_debts', old.count, {
          amount: oldAmount === null ? MISSING : compactIqdCopy(lang, oldAmount),
        })
      : null,
    stopped: stoppedVM(report, lang),
  };
}

/** Who owes a quarter of it for so long has become a problem. */
function overdueTone(share: number): HeadlineTile['tone'] {
  // Both limits are inclusive: exactly 25 is 'down' and exactly 10 is 'warn'.
  if (share >= 25) return 'down';
  return share >= 10 ? 'warn' : null;
}

/**
 * Gives a list of one tile or none, so that the caller can spread it without a check.
 */
function overdueTile({ aging }: DebtsReport, store: Store, lang: string): HeadlineTile[] {
  const bands = aging[store];
  const total = sumOf(AGING_BANDS, (band) => bands?.[band]);
  // Also keeps the division below from a total of 0.
  if (!bands || total <= 0) return [];
  // 1,000,000 of 4,000,000 gives 25. The tone is judged by this unrounded share, so 24.9 is still
  // 'warn'. An unknown last band counts as 0.
  const share = ((bands.d90p ?? 0) / total) * 100;
  return [
    {
      label: msg('hl_over_90'),
      // the list of reports has that of both stores
      sub: storeCopy(store),
      value: text(pctText(share, lang)),
      tone: overdueTone(share),
    },
  ];
}

export function debtsHeadline(report: DebtsReport, lang: string): HeadlineVM {
  const { stores, chase } = report;
  // Having an entry is enough to lead, even if the amount owed in it is unknown.
  const store = STORES.find((each) => stores[each]);
  const lead = store && stores[store];
  if (!lead) return blank(msg('hl_debts_today'));
  // When '20' leads, its amount is already the headline, so it gets no tile of its own.
  const second = store === '10' ? stores['20'] : undefined;
  return {
    label: msg('hl_debts_store', { store: storeCopy(store) }),
    ...money(lang, lead.owed_iqd),
    sub: lead.customers === null ? null : counted(lang, 'n_customers', lead.customers),
    tiles: [
      ...(second ? [{ label: storeCopy('20'), ...money(lang, second.owed_iqd) }] : []),
      ...overdueTile(report, store, lang),
      { label: msg('chase_first'), value: text(formatNumber(chase.length, lang)) },
    ],
  };
}
