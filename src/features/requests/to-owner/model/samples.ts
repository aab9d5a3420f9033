import type { StockBatch } from '../data/fmsRecords';
import type { RqKey } from '../formats';

// How free samples are taken from stock, and what a request for them has to hold.

interface BatchId {
  readonly store_no: number;
  readonly batch_no: string;
}

/** Pieces that are issued from one batch. */
export interface BatchPick extends BatchId {
  readonly qty: number;
}

/** What the owner gives of one item. */
interface DecisionLine {
  readonly item_no: string;
  readonly qty: number;
  readonly picks: readonly BatchPick[];
}

export interface FmsDraft {
  readonly brand_id: string;
  readonly month: string;
  /** Pieces by item number. */
  readonly qtys: Readonly<Record<string, number>>;
  /** Item numbers as they were chosen. */
  readonly order: readonly string[];
}

/** Stores that have a name. */
const STORE_KEYS: Readonly<Record<number, RqKey>> = { 10: 'store_10', 20: 'store_20' };
export const storeKey = (store: number): RqKey | null => STORE_KEYS[store] ?? null;

export const batchKey = ({ store_no: store, batch_no: batch }: BatchId): string => `${store}/${batch}`;

export const isUsable = ({ sellable, qty }: StockBatch): boolean => sellable && qty > 0;

const LAST = '9999-12-31';
const expiry = ({ exp_date: day }: StockBatch): string => day ?? LAST;

/** What expires first goes first. */
function bySoonest(a: StockBatch, b: StockBatch): number {
  if (expiry(a) !== expiry(b)) return expiry(a) < expiry(b) ? -1 : 1;
  return a.store_no - b.store_no || a.batch_no.localeCompare(b.batch_no);
}

export const sortedStock = (stock: readonly StockBatch[]): StockBatch[] =>
  stock.toSorted((a, b) => Number(isUsable(b)) - Number(isUsable(a)) || bySoonest(a, b));

/**
 * The batches for a quantity: one that has enough if there is one, else the soonest first. A preferred batch is always
 * used, and then no other single one is looked for. Falls short when the stock does.
 */
export function defaultBatches(
  stock: readonly StockBatch[],
  qty: number,
  preferKey: string | null = null,
): BatchPick[] {
  const usable = stock.filter(isUsable).toSorted(bySoonest);
  const preferred = usable.find((batch) => batchKey(batch) === preferKey);
  const first = preferred ?? usable.find((batch) => batch.qty >= qty);
  const picks: BatchPick[] = [];
  let missing = qty;
  for (const batch of new Set(first ? [first, ...usable] : usable)) {
    if (missing <= 0) break;
    const taken = Math.min(batch.qty, missing);
    picks.push({ store_no: batch.store_no, batch_no: batch.batch_no, qty: taken });
    missing -= taken;
  }
  return picks;
}

const sum = (numbers: readonly number[]): number => numbers.reduce((total, each) => total + each, 0);

export const pickedTotal = (picks: readonly BatchPick[]): number => sum(picks.map(({ qty }) => qty));

/** Why an approval cannot be sent: it gives nothing, or a line lacks batches. */
export function decisionProblem(lines: readonly DecisionLine[]): 'none' | 'batches' | null {
  const given = lines.filter(({ qty }) => qty > 0);
  if (!given.length) return 'none';
  return given.some(({ qty, picks }) => pickedTotal(picks) !== qty) ? 'batches' : null;
}

export const approvedTotal = (lines: readonly DecisionLine[]): number => sum(lines.map(({ qty }) => Math.max(0, qty)));

/** Every line is sent: one that is left out would be approved as asked. */
export const fmsDecidePayload = (lines: readonly DecisionLine[], note: string) => ({
  approve: true,
  lines: lines.map(({ item_no, qty, picks }) => ({
    item_no,
    qty: Math.max(0, qty),
    batches: qty > 0 ? picks.map(({ store_no, batch_no, qty: pieces }) => ({ store_no, batch_no, qty: pieces })) : [],
  })),
  note: note.trim() || undefined,
});

export const fmsLines = (qtys: FmsDraft['qtys'], order: readonly string[]) =>
  order.map((item) => ({ item_no: item, qty: Math.floor(qtys[item] ?? 0) })).filter(({ qty }) => qty >= 1);

export const fmsPieces = (qtys: FmsDraft['qtys'], order: readonly string[]): number =>
  sum(fmsLines(qtys, order).map(({ qty }) => qty));

type FmsProblem = 'brand' | 'month' | 'lines';

export function fmsFormProblems({ brand_id: brand, month, qtys, order }: FmsDraft): FmsProblem[] {
  const found: readonly [FmsProblem, boolean][] = [
    ['brand', !brand],
    ['month', !month],
    ['lines', fmsLines(qtys, order).length === 0],
  ];
  return found.flatMap(([problem, isThere]) => (isThere ? [problem] : []));
}

/** The request as it is sent. The same `clientRef` files it once. */
export const fmsCreateBody = ({ brand_id, month, qtys, order }: FmsDraft, note: string) => ({
  brand_id,
  month: month.slice(0, 7),
  lines: fmsLines(qtys, order),
  note: note.trim() || undefined,
});
