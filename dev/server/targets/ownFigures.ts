import type { State } from '../area';
import { monthRecordFor, recordFor, standingRecordFor } from '../company/targets';
import type { Person } from '../people';
import { iqd } from '../sales/blocks';
import { seesMoney } from '../sales/rights';

type Scope = 'standing' | 'month';

/** What is on file for somebody's product in a month, each scope by itself. */
export function figuresFor(
  state: State,
  person: Pick<Person, 'id' | 'level'>,
  sku: string,
  brand: string,
  month: string,
) {
  const override = monthRecordFor(state, person.id, sku, month);
  const standing = standingRecordFor(state, person.id, sku, month);
  const common = person.level === 'rep' ? recordFor(state, brand, sku, month) : undefined;
  return { override, standing, common };
}

/** The pieces that would be in force once one scope has another figure; null takes that scope's figure away. */
export function inForceWith(figures: ReturnType<typeof figuresFor>, scope: Scope, pieces: number | null): number {
  const override = scope === 'month' ? pieces : figures.override?.pieces;
  const standing = scope === 'standing' ? pieces : figures.standing?.pieces;
  return override ?? standing ?? figures.common?.pieces ?? 0;
}

/** Undefined leaves no member in the answer. */
export const dinars = (viewer: Person, amount: number) => (seesMoney(viewer) ? iqd(amount) : undefined);
