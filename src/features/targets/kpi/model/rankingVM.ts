/*
 * Turns a ranking into rows ready to draw, either all of them or a short selection around the
 * viewer. `visibleRanking` comes first and removes rankings with nobody in them; `rankingVM` then
 * words each row, selects among them and says whether any were left out.
 */
import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { initials, pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { bandOf, type KpiBand } from '../../monthKpi';
import type { KpiRanking, RankingRow } from '../../ranking';
import { brandNames, scoreText } from '../kpiTexts';

const TOP = 3;

/**
 * Callers need just one test for null, because a ranking without rows counts as no ranking.
 */
export const visibleRanking = (ranking: KpiRanking | null): KpiRanking | null =>
  ranking && ranking.rows.length > 0 ? ranking : null;

interface Options {
  /** Everybody, in place of the first three, the viewer and the next one. */
  readonly full: boolean;
  /** The viewer's own pace. */
  readonly expected: number | null;
  readonly title?: string;
}

function titleOf(ctx: ViewContext, { list, brands: names }: KpiRanking): string {
  const brands = brandNames(names, ctx.lang);
  if (list === 'reps') return brands ? ctx.t('kpi.ranking_reps', { brands }) : ctx.t('kpi.ranking');
  return brands ? ctx.t('kpi.ranking_leaders', { brands }) : ctx.t('kpi.ranking_cm_team');
}

export interface RankRowView {
  readonly key: string;
  readonly position: number;
  readonly initials: string;
  readonly name: string;
  readonly meta: string | null;
  /**
   * Empty for a row without a score.
   */
  readonly score: string;
  /**
   * A row with neither band nor score gets 'green' as a filler. It is not seen, since
   * `ScoredPerson` uses the tone only to colour a score.
   */
  readonly tone: KpiBand;
  readonly me: boolean;
}

export function rankingVM(ctx: ViewContext, ranking: KpiRanking, { full, expected, title }: Options) {
  const { list, rows: all } = ranking;
  const { lang } = ctx;
  const own = all.findIndex(({ is_me }) => is_me);
  // With the viewer at index 6 of 10, the indexes 0, 1, 2, 6 and 7 are shown; at index 1 just the
  // first three are. `own` is -1 when the viewer is not in the list.
  const isShown = (at: number) => full || at < TOP || (own >= 0 && (at === own || at === own + 1));
  const words = ({ title: job, team }: RankingRow) =>
    joined(...[pick(job, lang), pick(team, lang)].map((word) => word && isolate(word)));
  // The rows are mapped before they are filtered, so the fallback `at + 1` counts places in the
  // whole list. The other way round, a viewer at index 6 would be numbered 4 instead of 7.
  const rows = all
    .map((row, at): RankRowView => ({
      key: row.employee_id,
      position: row.position ?? at + 1,
      initials: initials(row.name, lang),
      name: row.is_me ? ctx.t('kpi.you') : run(row.name, lang),
      meta: list === 'leaders' ? words(row) : null,
      score: row.score === null ? '' : scoreText(row.score),
      tone: row.band ?? (row.score === null ? 'green' : bandOf(row.score, expected)),
      me: row.is_me,
    }))
    .filter((_, at) => isShown(at));
  // `count` covers the whole ranking even when `rows` is cut short, and `more` is set only in that
  // case.
  return {
    title: title ?? titleOf(ctx, ranking),
    count: ctx.t(list === 'reps' ? 'kpi.n_reps' : 'kpi.n_leaders', { count: all.length }),
    rows,
    more: rows.length < all.length ? ctx.t('kpi.full_ranking') : null,
  };
}
