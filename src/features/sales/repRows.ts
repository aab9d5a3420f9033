/*
 * Turns representatives' records into rows ready to draw, sorted by their share of the target.
 * Each row's share is worked out first; the bar, the pace and the percentage text all follow from
 * it. Team rows and ordinary rows have different layouts but the same common part. lowestFirst
 * reorders finished rows and needs the records they came from, as a finished row no longer holds
 * the bare number.
 */
import { compactNum, pct as pctText, whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { clamp100, ratio } from '@/ui/chart/heroVM';
import type { RepRow } from '@/ui/read/sales/RepRowCell';
import { joinA11y } from '@/ui/text/joinA11y';

import type { BiTarget, TeamTarget } from './blocks';
import type { VendaroRepRow } from './channelTabs';
import { figureOf, moneyLine } from './figureOf';
import { vendaroLinks } from './links';
import { achievementShown, type BiPeriod } from './period';
import { largestFirst } from './sums';

/** A leader's own row, which only carries the team's percentage. */
export const isTeamPctOnly = (row: VendaroRepRow): boolean => row.team_pct_only;
/**
 * Null and zero count alike here, for the target as well as for the pieces.
 */
export const isNoTargetZero = (row: VendaroRepRow): boolean => !row.team_pct_only && !row.target_pieces && !row.pieces;
export const countedPieces = (row: VendaroRepRow): number | null => row.achieved_pieces ?? row.pieces;

/**
 * Skips white space and the marks that isolate text direction, which would show as an empty
 * initial. The u flag keeps a character outside the basic plane whole.
 */
export const initialOf = (title: string): string => /[^\s\u2066-\u2069]/u.exec(title)?.[0] ?? '';

interface Options {
  readonly money: boolean;
  readonly period?: BiPeriod;
  readonly target: BiTarget | null;
  readonly expected: number | null;
  /** Undefined where team targets do not apply. */
  readonly teamTarget?: TeamTarget | null;
}

/** Representatives, the highest achievement first. */
export function repRowsVM(ctx: ViewContext, rows: readonly VendaroRepRow[], options: Options): RepRow[] {
  const { period, target, expected } = options;
  // Money is shown only if it is asked for and at least one row has a net amount; otherwise all
  // rows fall back to pieces.
  const money = options.money && rows.some(({ net }) => net !== null);
  // Null still means a team view, one without a target; only undefined switches to the ordinary
  // layout.
  const isTeam = options.teamTarget !== undefined;
  const isShown = isTeam || !period || achievementShown(period, target);
  const hasTeams = new Set(rows.map(({ team_label }) => pick(team_label, ctx.lang))).size > 1;
  function shareOf(row: VendaroRepRow): number | null {
    if (isTeam || !isShown) return isTeam ? row.pieces_pct : null;
    // The first known figure wins: the money percentage if money is shown, then the given pieces
    // percentage, then one worked out from pieces and target.
    return (money ? row.achievement_pct : null) ?? row.pieces_pct ?? ratio(row.pieces, row.target_pieces);
  }
  function viewOf(row: VendaroRepRow): RepRow {
    const [share, title] = [shareOf(row), pick(row.name, ctx.lang) || row.employee_id];
    // A mark without a percentage to hold against it is left out of team rows.
    const mark = !isShown || (isTeam && share === null) ? null : (row.expected_pct ?? expected);
    // A stated pace is taken as it is. Otherwise a share of 60 against a mark of 50 is on pace,
    // and equal counts as on pace too.
    const onPace = isShown ? (row.on_pace ?? (share === null || mark === null ? null : share >= mark)) : null;
    const pace = onPace === null ? null : ctx.t(onPace ? 'sales.bi_on_pace' : 'sales.bi_behind');
    const [pct, team] = [pctText(ctx, share), run(row.team_label, ctx.lang)];
    const common = {
      key: row.employee_id,
      initial: initialOf(title),
      title,
      fill: share === null ? null : clamp100(share),
      mark: mark === null ? null : clamp100(mark),
      onPace,
      target: vendaroLinks.rep(row.employee_id, title),
    };
    if (!isTeam) {
      const [{ value, unit }, meta] = [figureOf(ctx, money, row.net, row.pieces), joined(team, pace)];
      return { ...common, meta, value, unit, pct, a11y: joinA11y(title, meta, value, unit, pct) };
    }
    // A target of zero is passed on as null, so that it is treated like a missing one.
    const [n1, n2] = [whole(ctx, countedPieces(row)), whole(ctx, row.target_pieces || null)];
    const line2 = joined(
      n1 && n2 && ctx.t('sales.quarter_n1_of_n2_pcs', { n1, n2 }),
      money && moneyLine(ctx, row.net),
      hasTeams && team,
    );
    // With a percentage there is no unit; without one the pieces take its place.
    const [value, unit] = pct ? [pct, null] : [compactNum(ctx, row.pieces), ctx.t('sales.pcs')];
    const chip = pace ? ({ text: pace, tone: onPace ? 'up' : 'down' } as const) : null;
    return {
      ...common,
      compact: true,
      meta: null,
      pct: null,
      value,
      unit,
      line2,
      chip,
      a11y: joinA11y(title, value, unit, line2, pace),
    };
  }
  // A missing share sorts as -1, below a real 0 percent.
  return largestFirst(rows, (row) => shareOf(row) ?? -1).map(viewOf);
}

/** Those without a percentage come last. */
export function lowestFirst(views: readonly RepRow[], rows: readonly VendaroRepRow[]): RepRow[] {
  // Shares are looked up by employee, since the views may stand in another order than the rows.
  const shares = new Map(rows.map((row) => [row.employee_id, row.pieces_pct ?? ratio(row.pieces, row.target_pieces)]));
  // Negating turns the order round: 40 and 90 become -40 and -90, so 40 comes first. A missing
  // share becomes -Infinity and goes last.
  return largestFirst(views, ({ key }) => -(shares.get(key) ?? Infinity));
}
