/*
 * Turns floor misses into one line of text for each person, walking the editable rows so that the
 * lines follow the board. A miss is found by employee id; one whose person is not in those rows,
 * or has no name, gives no line.
 */
import { num } from '@/core/format/figures';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { V2_COPY } from '@/features/sales/targetsV2';

import { parseFloorMisses } from '../../data/targetFloors';
import { editRows, type TargetsMatrix } from '../../matrix';

/** Who would be left with targets that are worth too little, in the order of the board. */
export function floorLinesVM(ctx: ViewContext, floor: unknown, matrix: TargetsMatrix | null, money: boolean): string[] {
  const misses = new Map(parseFloorMisses(floor, money).map((miss) => [miss.employee_id, miss]));
  return (matrix ? editRows(matrix) : []).flatMap((person) => {
    const miss = misses.get(person.employee_id);
    const name = run(person.name, ctx.lang);
    if (!miss || !name) return [];
    if (money && miss.unpriced_skus) return ctx.t(V2_COPY.belowFloorPersonUnpriced, { name });
    // The amounts are told only when both can be shown; otherwise the line just names the person.
    const [value, least] = [num(ctx, miss.value_iqd), num(ctx, miss.floor_iqd)];
    return value && least
      ? ctx.t(V2_COPY.belowFloorPersonMoney, { name, value, floor: least })
      : ctx.t(V2_COPY.belowFloorPerson, { name });
  });
}
