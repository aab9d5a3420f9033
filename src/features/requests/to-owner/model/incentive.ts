import type { IncDetail, IncLine, IncQuarter } from '../data/incRecords';

// A team's incentive is a percentage of its quarter's sales, shared by points. Amounts are whole dinars.

export const PCT_DEFAULT = 0.5;
const PCT_STEP = 0.05;
export const PCT_MAX = 10;
export const PCT_DECIMALS = 3;
/** Shares are paid in whole notes. */
const ROUND_TO = 1000;

type Shares = Pick<IncLine, 'employee_id' | 'points' | 'weight' | 'days_worked' | 'days_in_quarter'>;

export interface AmountRow {
  readonly employee_id: string;
  /** By the rule. */
  readonly rule: number;
  /** The owner's own amount; null where the rule holds. */
  readonly edited: number | null;
  /** The one that counts. */
  readonly amount: number;
}

const toPlaces = (value: number, places: number): number => Number(value.toFixed(places));

export const clampPct = (pct: number): number =>
  Number.isFinite(pct) && pct > 0 ? Math.min(PCT_MAX, toPlaces(pct, PCT_DECIMALS)) : 0;

/** Never down to 0: a rejection is a decision of its own. */
export function stepPct(pct: number, direction: 1 | -1): number {
  const next = Math.round((pct + direction * PCT_STEP) * 1000) / 1000;
  return Math.min(PCT_MAX, Math.max(PCT_STEP, next));
}

export const totalFromPct = (sales: number, pct: number): number => Math.round((sales * pct) / 100);

/** The server's points win. */
function pointsOf({ points, weight, days_worked: worked, days_in_quarter: days }: Shares): number {
  if (points > 0) return points;
  return days > 0 ? (weight * worked) / days : 0;
}

/** Each share is rounded by itself, so they need not add up to the total. */
export function ruleAmounts(total: number, lines: readonly Shares[]): ReadonlyMap<string, number> {
  const all = lines.reduce((sum, line) => sum + pointsOf(line), 0);
  const share = (line: Shares) => (all > 0 ? Math.round((total * pointsOf(line)) / all / ROUND_TO) * ROUND_TO : 0);
  return new Map(lines.map((line) => [line.employee_id, share(line)]));
}

const finalAmount = (rule: number, edited: number | null): number => edited ?? rule;

/** `typed` holds only the members whose amount the owner has changed. */
export function amountRows(
  total: number,
  lines: readonly Shares[],
  typed: Readonly<Record<string, number>>,
): AmountRow[] {
  const rules = ruleAmounts(total, lines);
  return lines.map(({ employee_id: id }) => {
    const rule = rules.get(id) ?? 0;
    const own = typed[id];
    const edited = own === undefined || own === rule ? null : own;
    return { employee_id: id, rule, edited, amount: finalAmount(rule, edited) };
  });
}

export const sumAmounts = (rows: readonly AmountRow[]): number => rows.reduce((sum, { amount }) => sum + amount, 0);

/** What an approved request pays: its members' amounts, also where the owner gave everybody nothing. */
export const paidTotal = ({ lines, total }: Pick<IncDetail, 'lines' | 'total'>): number =>
  lines.length ? lines.reduce((sum, { amount }) => sum + amount, 0) : total;

/** An approval, with the amount of every member. */
export const incDecidePayload = (pct: number, rows: readonly AmountRow[], note: string) => ({
  approve: true,
  pct,
  amounts: rows.map(({ employee_id, amount }) => ({ employee_id, amount })),
  note: note.trim() || undefined,
});

export const partialQuarter = ({ days_worked: worked, days_in_quarter: days }: Shares): boolean =>
  days > 0 && worked < days;

export const quartersOf = (quarters: readonly IncQuarter[], year: number): IncQuarter[] =>
  quarters.filter((each) => each.year === year).toSorted((a, b) => a.quarter - b.quarter);

/** The latest year with a quarter that is over, since only such a quarter can be paid. */
export function defaultYear(quarters: readonly IncQuarter[]): number | null {
  const finished = quarters.filter((quarter) => quarter.finished);
  const years = (finished.length ? finished : quarters).map(({ year }) => year);
  return years.length ? Math.max(...years) : null;
}

/** The request as it is sent. The same `clientRef` files it once. */
export const incCreateBody = (brandId: string, year: number, quarter: number, note: string) => ({
  brand_id: brandId,
  year,
  quarter,
  note: note.trim() || undefined,
});
