import { addDays, dayDiff } from '../../../../src/core/format/days';
import type { Json, State } from '../../area';
import { by, sum } from '../../company/by';
import { clientOf } from '../../company/clients';
import { type Line, linesOf } from '../../company/ledger';
import { productOf } from '../../company/products';
import { personOf } from '../../people';
import { dayAt } from '../../sampleTime';

// What pharmacies buy. They order from depots in the channel, and some also from the company itself: for a pharmacy,
// unlike for the company, these are different goods, so here the two ledgers add up.

const HALF_YEAR_DAYS = 182;
/** A pharmacy without an order for so long has gone quiet. */
export const QUIET_DAYS = 60;

/** Nobody's representative brought the order. */
export const isDirect = ({ invoice }: Line): boolean => invoice.source === 'erp' || invoice.seller === null;
/** The representative who brought it. */
export const sellerOf = (line: Line): string | null => (isDirect(line) ? null : line.invoice.seller);
const isOrder = ({ invoice }: Line): boolean => invoice.status !== 'return';
export const piecesIn = (lines: readonly Line[]): number => sum(lines, ({ pieces }) => pieces);

export const halfYearOf = (state: State): string => dayAt(state, -HALF_YEAR_DAYS);
export const since = (lines: readonly Line[], day: string): Line[] => lines.filter(({ invoice }) => invoice.day >= day);

/** All that was ever delivered, by pharmacy. */
export function boughtBy(state: State): ReadonlyMap<string | undefined, readonly Line[]> {
  const lines = (['channel', 'erp'] as const).flatMap((source) => linesOf(state, { source }));
  return by(lines, ({ invoice }) => clientOf(state, invoice.customer)?.id);
}

/** The newest order among the lines. One with several products names none of them. */
export function lastOrderOf(state: State, lines: readonly Line[]): Json | null {
  const last = lines.filter(isOrder).reduce<Line | null>((newest, line) => {
    return newest && newest.invoice.at >= line.invoice.at ? newest : line;
  }, null);
  if (!last) return null;
  const own = lines.filter(({ invoice }) => invoice.no === last.invoice.no);
  const seller = sellerOf(last);
  return {
    at: last.invoice.day,
    sku_name: own.length === 1 ? productOf(last.sku).name : null,
    pieces: piecesIn(own),
    direct: seller === null,
    via: seller && { employee_id: seller, name: personOf(state, seller).name },
  };
}

export function daysSinceOrder(state: State, lines: readonly Line[]): number | null {
  const days = lines.filter(isOrder).map(({ invoice }) => invoice.day);
  return days.length > 0
    ? dayDiff(
        days.reduce((a, b) => (a > b ? a : b)),
        dayAt(state),
      )
    : null;
}

export const yearStart = (state: State): string => `${dayAt(state).slice(0, 4)}-01-01`;
export const daysAgo = (state: State, days: number): string => addDays(dayAt(state), -days);
