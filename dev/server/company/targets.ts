import { type State, perState } from '../area';
import type { Person } from '../people';
import { monthOf, nowOf } from './calendar';
import { productOf } from './products';
import type { TargetRecord } from './records';
import { sampleErpTargets, sampleTargets } from './seed/sampleTargets';

export interface TargetChange extends Omit<TargetRecord, 'pieces'> {
  readonly before: number | null;
  readonly after: number | null;
  readonly by: string;
  readonly at: string;
}

type Place = Omit<TargetRecord, 'pieces'>;

const keyOf = ({ holder, sku, scope, month }: Place) => [holder, sku, scope, month].join('/');
/** Of a lasting target, null: there is none from that month on. */
type Stored = TargetRecord | (Place & { readonly pieces: null });
const recordsOf = perState(
  (state) => new Map(sampleTargets(state).map((record): [string, Stored] => [keyOf(record), record])),
);
const historyOf = perState((): TargetChange[] => []);

export const targetRecordsOf = (state: State): readonly Place[] => [...recordsOf(state).values()];
export const targetHistoryOf = (state: State): readonly TargetChange[] => historyOf(state);

/** Null takes the target away: the one for every month from then on, and not the months before. */
export function setTarget(state: State, { holder, sku, scope, month }: Place, pieces: number | null, by: string): void {
  const place = { holder, sku, scope, month };
  const records = recordsOf(state);
  historyOf(state).push({
    ...place,
    before: records.get(keyOf(place))?.pieces ?? null,
    after: pieces,
    by,
    at: nowOf(state),
  });
  if (pieces === null && scope === 'month') records.delete(keyOf(place));
  else records.set(keyOf(place), { ...place, pieces });
}

const given = (record: Stored | undefined) => (record?.pieces === null ? undefined : record);

export const monthRecordFor = (state: State, holder: string, sku: string, month: string): TargetRecord | undefined =>
  given(recordsOf(state).get(keyOf({ holder, sku, scope: 'month', month })));

export function standingRecordFor(state: State, holder: string, sku: string, month: string): TargetRecord | undefined {
  let found: Stored | undefined;
  for (const record of recordsOf(state).values()) {
    const holds =
      record.holder === holder && record.sku === sku && record.scope === 'standing' && record.month <= month;
    if (holds && (!found || record.month > found.month)) found = record;
  }
  return given(found);
}

/** The month's own record, else the newest standing one. */
export const recordFor = (...of: Parameters<typeof monthRecordFor>): TargetRecord | undefined =>
  monthRecordFor(...of) ?? standingRecordFor(...of);

export interface Target {
  readonly pieces: number;
  readonly source: 'override' | 'standing' | 'brand';
}

/** Pieces of a product that an employee should sell in a month. A representative without a record has the brand's. */
export function targetOf(state: State, employee: Person, sku: string, month: string): Target | null {
  const { brand } = productOf(sku);
  if (month < monthOf(employee.startedOn) || !employee.brands.some(({ id }) => id === brand)) return null;
  const own = recordFor(state, employee.id, sku, month);
  if (own)
    return own.pieces > 0 ? { pieces: own.pieces, source: own.scope === 'month' ? 'override' : 'standing' } : null;
  const common = employee.level === 'rep' ? recordFor(state, brand, sku, month) : undefined;
  return common?.pieces ? { pieces: common.pieces, source: 'brand' } : null;
}

/** The company's own targets by product, for any month of the ledger and those ahead. */
export const erpTargetsOf = (state: State, month: string) => sampleErpTargets(state, month);
