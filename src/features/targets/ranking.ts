import { isRecord, listOf, recordOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

import { bandNamed, brandsOf, figureOf, type KpiBand, type KpiRank, listNamed, placeOf } from './monthKpi';

// of the app API
export const KPI_RANKING_PATH = '/kpi/ranking';
export const KPI_WHOLE_TEAM_PATH = '/kpi/ranking/whole-team';
export const KPI_TEAM_PATH = '/kpi/team';

export interface RankingRow {
  readonly employee_id: string;
  readonly name: BilingualName;
  readonly title: BilingualName | null;
  readonly team: BilingualName | null;
  readonly position: number | null;
  readonly score: number | null;
  readonly band: KpiBand | null;
  readonly is_me: boolean;
}

export interface KpiRanking extends Pick<KpiRank, 'list' | 'brands'> {
  /** Best first. */
  readonly rows: readonly RankingRow[];
}

/** Somebody in the team of whoever looks. */
export interface TeamKpiRow extends Pick<RankingRow, 'employee_id' | 'name' | 'team' | 'position' | 'band'> {
  readonly score: number;
  readonly sales_pct: number | null;
  readonly sales_basis: string | null;
  readonly visits_pct: number | null;
  readonly visits_expected_pct: number | null;
}

function personOf(row: Readonly<Record<string, unknown>>) {
  const { employee_id: id, name: words, team, position, band } = row;
  const name = wordsOf(words);
  if (typeof id !== 'string' || !name) return null;
  return { employee_id: id, name, team: wordsOf(team), position: placeOf(position), band: bandNamed(band) };
}

function rankingRowOf(value: unknown): RankingRow | null {
  const row = recordOf(value);
  const person = personOf(row);
  return (
    person && { ...person, title: wordsOf(row['title']), score: figureOf(row['score']), is_me: row['is_me'] === true }
  );
}

function teamRowOf(value: unknown): TeamKpiRow | null {
  const row = recordOf(value);
  const person = personOf(row);
  const score = figureOf(row['score']);
  if (!person || score === null) return null;
  const basis = row['sales_basis'];
  return {
    ...person,
    score,
    sales_pct: figureOf(row['sales_pct']),
    sales_basis: typeof basis === 'string' ? basis : null,
    visits_pct: figureOf(row['visits_pct']),
    visits_expected_pct: figureOf(row['visits_expected_pct']),
  };
}

const byScore = (a: { readonly score: number | null }, b: { readonly score: number | null }): number =>
  a.score === b.score ? 0 : (b.score ?? -Infinity) - (a.score ?? -Infinity);

/** The server's own order counts only when it has placed everybody. */
function rowsOf(value: unknown): readonly RankingRow[] {
  const rows = listOf(value, rankingRowOf);
  return rows.every(({ position }) => position !== null) ? rows : rows.toSorted(byScore);
}

export function parseRanking(value: unknown): KpiRanking | null {
  const { list: name, brands, rows } = recordOf(value);
  const list = listNamed(name);
  return list && { list, brands: brandsOf(brands), rows: rowsOf(rows) };
}

export const parseWholeTeamRanking = (value: unknown): KpiRanking | null =>
  isRecord(value) ? { list: 'leaders', brands: [], rows: rowsOf(value['rows']) } : null;

export const parseTeamKpi = (value: unknown): readonly TeamKpiRow[] | null =>
  isRecord(value) ? listOf(value['rows'], teamRowOf).toSorted(byScore) : null;
