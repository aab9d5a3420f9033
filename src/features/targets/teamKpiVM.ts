import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { initials, pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { clampPct, salesLabel, scoreText, wholePct } from './kpi/kpiTexts';
import { bandOf, type KpiBand } from './monthKpi';
import type { TeamKpiRow } from './ranking';

/** On a card that leads to all of them. */
export const TEAM_PREVIEW = 4;

export interface TeamRowView {
  readonly key: string;
  readonly position: number | null;
  readonly initials: string;
  readonly name: string;
  readonly meta: string | null;
  readonly parts: string | null;
  readonly score: string;
  readonly fill: number;
  readonly tone: KpiBand;
}

interface Options {
  /** The rows are of several teams, of which one is shown at a time. */
  readonly grouped: boolean;
  /** A team by its name in the shown language. */
  readonly selected: string | null;
  readonly limit: number | null;
  /** The viewer's own pace. */
  readonly expected: number | null;
}

function partsOf(ctx: ViewContext, row: TeamKpiRow): string | null {
  const { sales_pct: sales, sales_basis: basis, visits_pct: visits, visits_expected_pct: pace } = row;
  const expected = pace === null ? '' : ` (${ctx.t('kpi.expected_by_today', { n: Math.round(pace) })})`;
  return joined(
    sales !== null && `${salesLabel(ctx, basis)} ${isolate(wholePct(ctx, sales))}`,
    visits !== null && `${ctx.t('kpi.visits')} ${isolate(wholePct(ctx, visits))}${expected}`,
  );
}

/** The scores of the people whom somebody leads. Null when there are none. */
export function teamKpiVM(ctx: ViewContext, rows: readonly TeamKpiRow[], options: Options) {
  if (rows.length === 0) return null;
  const { grouped, limit, expected } = options;
  const teamOf = ({ team }: TeamKpiRow) => pick(team, ctx.lang);
  const names = grouped ? [...new Set(rows.map(teamOf))].filter(Boolean) : [];
  const teams = names.length > 1 ? names.map((name) => ({ key: name, label: isolate(name) })) : [];
  const selected = teams.find(({ key }) => key === options.selected)?.key ?? teams[0]?.key ?? null;
  const list = rows
    .filter((row) => selected === null || teamOf(row) === selected)
    .toSorted((a, b) => b.score - a.score);
  const shown = limit === null ? list : list.slice(0, limit);
  return {
    header: ctx.t('kpi.team_scores'),
    count: ctx.t('kpi.n_reps', { count: list.length }),
    teams,
    selected,
    marker: expected,
    all: shown.length < list.length ? ctx.t('kpi.whole_team', { count: list.length }) : null,
    rows: shown.map((row): TeamRowView => ({
      key: row.employee_id,
      position: row.position,
      initials: initials(row.name, ctx.lang),
      name: run(row.name, ctx.lang),
      meta: grouped && selected === null ? run(row.team, ctx.lang) || null : null,
      parts: partsOf(ctx, row),
      score: scoreText(row.score),
      fill: clampPct(row.score),
      tone: row.band ?? bandOf(row.score, expected),
    })),
  };
}

export type TeamKpiView = NonNullable<ReturnType<typeof teamKpiVM>>;
