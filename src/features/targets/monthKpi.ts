import { dayOf, isRecord, listOf, numberOf, oneOf, recordOf, trimmedOf } from '@/core/feature/parse';
import { periodParts } from '@/core/format/periods';

/** How a score stands against what should be reached by today. It is the colour of the score too. */
export type KpiBand = 'red' | 'amber' | 'green';
export const bandNamed = (value: unknown): KpiBand | null => oneOf(value, ['red', 'amber', 'green']);

/** Without a pace nobody can be behind it. */
export function bandOf(score: number, expectedPct: number | null): KpiBand {
  if (expectedPct === null || expectedPct <= 0) return 'green';
  const ratio = score / expectedPct;
  if (ratio < 0.7) return 'red';
  return ratio < 1 ? 'amber' : 'green';
}

/** What the sales part counts: a leader has the sales of the team, and some have activities instead of pieces. */
export type SalesBasis = 'own' | 'team' | 'default' | 'activities';

export interface KpiSales {
  readonly pct: number;
  readonly points: number | null;
  readonly basis: SalesBasis;
  readonly sold: number | null;
  readonly target: number | null;
}

export interface KpiVisits {
  readonly pct: number;
  readonly points: number | null;
  readonly done: number | null;
  readonly target: number | null;
  readonly expected_pct: number | null;
}

export interface KpiTasks {
  readonly total: number;
  readonly completed: number;
  readonly points: number | null;
}

export interface KpiRank {
  readonly position: number;
  readonly of: number;
  readonly list: 'reps' | 'leaders';
  readonly brands: readonly string[];
}

/** An employee's month, as a score out of 100. */
export interface MonthKpi {
  readonly month: string;
  /** The day that the figures are from. */
  readonly as_of: string | null;
  readonly expected_pct: number | null;
  readonly score: number;
  readonly band: KpiBand;
  readonly last_month_same_point: number | null;
  readonly sales: KpiSales | null;
  readonly visits: KpiVisits | null;
  readonly tasks: KpiTasks | null;
  readonly rank: KpiRank | null;
}

/** Some figures come as texts. */
export const figureOf = (value: unknown): number | null => {
  const text = trimmedOf(value);
  return numberOf(text === null ? value : Number(text));
};

export function placeOf(value: unknown): number | null {
  const place = figureOf(value);
  return place !== null && Number.isInteger(place) && place >= 1 ? place : null;
}

export const listNamed = (value: unknown): KpiRank['list'] | null => oneOf(value, ['reps', 'leaders']);
export const brandsOf = (value: unknown): readonly string[] =>
  listOf(value, (brand) => (trimmedOf(brand) ? (brand as string) : null));

function salesOf(value: unknown): KpiSales | null {
  const { pct, points, basis, sold, target } = recordOf(value);
  const reached = figureOf(pct);
  if (reached === null) return null;
  return {
    pct: reached,
    points: figureOf(points),
    basis: oneOf(basis, ['own', 'team', 'default', 'activities']) ?? 'own',
    sold: figureOf(sold),
    target: figureOf(target),
  };
}

function visitsOf(value: unknown): KpiVisits | null {
  const { pct, points, done, target, expected_pct: expected } = recordOf(value);
  const reached = figureOf(pct);
  if (reached === null) return null;
  return {
    pct: reached,
    points: figureOf(points),
    done: figureOf(done),
    target: figureOf(target),
    expected_pct: figureOf(expected),
  };
}

function tasksOf(value: unknown): KpiTasks | null {
  const { points, ...counts } = recordOf(value);
  const total = figureOf(counts['total']);
  const completed = figureOf(counts['completed']);
  return total === null || completed === null ? null : { total, completed, points: figureOf(points) };
}

function rankOf(value: unknown): KpiRank | null {
  const { position: place, of: count, list: name, brands } = recordOf(value);
  const position = placeOf(place);
  const of = placeOf(count);
  const list = listNamed(name);
  return position && of && list && position <= of ? { position, of, list, brands: brandsOf(brands) } : null;
}

/** Null when there is nothing to score this month: tasks alone are no KPI. */
export function parseKpi(value: unknown): MonthKpi | null {
  if (!isRecord(value)) return null;
  const month = trimmedOf(value['month']);
  const score = figureOf(value['score']);
  const sales = salesOf(value['sales']);
  const visits = visitsOf(value['visits']);
  if (!month || !periodParts(month) || score === null || (!sales && !visits)) return null;
  const expected = figureOf(value['expected_pct']);
  return {
    month,
    as_of: dayOf(value['as_of']),
    expected_pct: expected,
    score,
    band: bandNamed(value['band']) ?? bandOf(score, expected),
    last_month_same_point: figureOf(value['last_month_same_point']),
    sales,
    visits,
    tasks: tasksOf(value['tasks']),
    rank: rankOf(value['rank']),
  };
}
