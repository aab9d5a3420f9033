/*
 * Turns a parsed market report into what the screen shows: class rows with a share bar and legend,
 * movers with a tone, a note on missing links, and the headline. marketVM and marketHeadline are
 * separate entries that read the same report and change nothing in it. Null is carried through as
 * unknown and mostly ends in a missing part, not in a 0. Names pass through isolateRuns, so that
 * text in another direction does not disturb the line around it.
 */
import { isolateRuns } from '@/core/format/bidi';
import { formatNumber } from '@/core/format/numbers';

import { counted } from '../../copy/amounts';
import { type FoundersCopy, msg, text } from '../../copy/copy';
import { monthSpan } from '../../copy/dates';
import { pctText, pointsVM, sharePcts } from '../../copy/figures';
import { REPORT_COLORS } from '../../kit/palette';
import type { FilledTone } from '../../kit/tones';
import type { HeadlineVM } from '../frame/headline';
import type { MarketClassRow, MarketReport, Mover } from './parse';

export interface MarketRowVM {
  readonly code: string;
  readonly title: string;
  /**
   * Null when the class has a share of ours but no brand, as there is nothing to add.
   */
  readonly sub: FoundersCopy | null;
  /** Our share; null where the class is not linked to a brand of ours. */
  readonly big: string | null;
  /** In percent of them all. */
  readonly segs: { readonly us: number; readonly leader: number; readonly others: number };
  /**
   * Holds just the parts that are known, so it can be shorter than the bar has segments. The
   * colour is null for the others.
   */
  readonly legend: readonly { readonly label: FoundersCopy; readonly color: string | null }[];
}

export interface MoverVM {
  /**
   * Name and position together, so two movers of the same name do not clash.
   */
  readonly key: string;
  readonly title: FoundersCopy;
  readonly sub: FoundersCopy | null;
  readonly tone: FilledTone;
}

export interface MarketVM {
  readonly sub: FoundersCopy;
  readonly linkNote: FoundersCopy | null;
  readonly rows: readonly MarketRowVM[];
  readonly movers: readonly MoverVM[];
}

/**
 * The order decides, since one note is shown at most: the ams_agent status comes before a report
 * with no linked class, and that before a count of missing links.
 */
function linkNoteOf({ link_status: status, rows, missing_link_count: missing }: MarketReport, lang: string) {
  if (status === 'ams_agent') return msg('market_ams_agent');
  // The length is checked first because every() is true for an empty list, and a report without
  // classes would otherwise be called unlinked.
  if (rows.length > 0 && rows.every((row) => row.our_share_pct === null)) return msg('market_unlinked_all');
  return missing ? counted(lang, 'market_missing_links', missing) : null;
}

function rowSub({ our_brand: ours, our_rank: rank, our_share_pct: us }: MarketClassRow, lang: string) {
  const brand = ours && isolateRuns(ours, lang);
  // A known brand is shown even if its share is missing; the words for an unlinked class need both
  // to be absent.
  if (brand) return rank === null ? text(brand) : msg('brand_rank', { brand, rank: formatNumber(rank, lang) });
  return us === null ? msg('not_linked') : null;
}

/**
 * The share left for everyone else. A figure from the report wins; otherwise it is what remains of
 * 100, so 30 for us and 45 for the leader leave 25.
 */
function othersOf({ others_pct: others, our_share_pct: us, leader }: MarketClassRow): number | null {
  const led = leader?.share_pct ?? null;
  // With neither share known the answer stays null, as a remainder of 100 would claim that the
  // others hold the whole class.
  if (others !== null || (us === null && led === null)) return others;
  // One missing share counts as 0 here. Shares of 70 and 45 would leave -15, so the result is held
  // at 0.
  return Math.max(0, 100 - (us ?? 0) - (led ?? 0));
}

function rowVM(row: MarketClassRow, lang: string): MarketRowVM {
  const { our_share_pct: us, leader } = row;
  const others = othersOf(row);
  // The segments are scaled to fit one bar, while the legend prints the figures as they are. With
  // 70, 45 and 0 the bar gets about 61, 39 and 0, and the legend still says 70 and 45.
  const [usPart = 0, leaderPart = 0, othersPart = 0] = sharePcts([us, leader?.share_pct, others]);
  return {
    code: row.class_code,
    title: isolateRuns(row.class_name, lang),
    sub: rowSub(row, lang),
    big: us === null ? null : pctText(us, lang),
    segs: { us: usPart, leader: leaderPart, others: othersPart },
    legend: [
      ...(us === null ? [] : [{ label: msg('legend_us', { pct: pctText(us, lang) }), color: REPORT_COLORS.red }]),
      ...(leader
        ? [
            {
              label: text(`${isolateRuns(leader.name, lang)} ${pctText(leader.share_pct, lang)}`),
              color: REPORT_COLORS.ink3,
            },
          ]
        : []),
      ...(others === null ? [] : [{ label: msg('legend_others', { pct: pctText(others, lang) }), color: null }]),
    ],
  };
}

/**
 * Further places are cut without a sign, which is why the line is worded as a mostly.
 */
const PLACES_SHOWN = 3;
/** What is good for a rival is a warning for us. */
const OUR_TONE = { up: 'ok', flat: 'ok', down: 'bad' } as const;
/**
 * A rival that falls or stands still is merely information.
 */
const RIVAL_TONE = { up: 'warn', flat: 'info', down: 'info' } as const;

function moverVM(
  { name: called, class_name: of, delta_pts: points, provinces, is_ours: isOurs }: Mover,
  key: string,
  lang: string,
): MoverVM {
  const [name, inClass] = [isolateRuns(called, lang), of && isolateRuns(of, lang)];
  // Null when there is no change to show. The text then falls back to a dash and the tone to flat,
  // which is ok for us and info for a rival.
  const change = pointsVM(points, lang);
  const delta = change?.text ?? '—';
  // Arabic has its own comma. Without places the joined string is empty, and the mover gets no
  // second line.
  const places = provinces.slice(0, PLACES_SHOWN).join(lang === 'ar' ? '، ' : ', ');
  return {
    key,
    title: inClass ? msg('mover_in', { name, delta, class: inClass }) : msg('mover', { name, delta }),
    sub: places ? msg('mostly_in', { places }) : null,
    tone: isOurs ? OUR_TONE[change?.tone ?? 'flat'] : RIVAL_TONE[change?.tone ?? 'flat'],
  };
}

export function marketVM(report: MarketReport, lang: string): MarketVM {
  const { source, period, rows, movers } = report;
  // Each end falls back by itself, from the dates the source covers to the period of the report.
  // If either end is still missing, the plain wording without a span is used.
  const [from, to] = [source?.covers_from ?? period?.from, source?.covers_to ?? period?.to];
  return {
    sub: from && to ? msg('market_sub', { span: monthSpan(lang, from, to) }) : msg('market_sub_plain'),
    linkNote: linkNoteOf(report, lang),
    rows: rows.map((row) => rowVM(row, lang)),
    movers: movers.map((mover, at) => moverVM(mover, `${mover.name}-${at}`, lang)),
  };
}

export function marketHeadline({ rows, movers }: MarketReport, lang: string): HeadlineVM {
  // Classes without a share of ours are left out, so the total in the headline counts linked
  // classes and not all rows.
  const ranked = rows.flatMap(({ our_share_pct: share, our_rank: rank, class_name: name }) =>
    share === null ? [] : { share, rank, name },
  );
  const first = ranked.filter(({ rank }) => rank === 1).length;
  // toSorted works on a copy, and equal shares keep the order of the report. An empty list gives
  // undefined, and the tile for the best share is then left out.
  const best = ranked.toSorted((a, b) => b.share - a.share)[0];
  // Any rise above 0 counts, however small; an unknown change does not. At 0 the line under the
  // tile disappears.
  const ours = movers.filter((mover) => mover.is_ours && (mover.delta_pts ?? 0) > 0).length;
  return {
    label: msg('hl_market'),
    value: text(formatNumber(first, lang)),
    sub: msg('hl_market_of', { n: formatNumber(ranked.length, lang) }),
    tiles: [
      ...(best
        ? [
            {
              label: msg('hl_best_share'),
              value: text(pctText(best.share, lang)),
              sub: text(isolateRuns(best.name, lang)),
            },
          ]
        : []),
      {
        label: msg('hl_movers'),
        value: text(formatNumber(movers.length, lang)),
        sub: ours > 0 ? msg('hl_ours_up', { n: formatNumber(ours, lang) }) : null,
      },
    ],
  };
}
