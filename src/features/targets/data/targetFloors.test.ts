import { expect, test } from 'vitest';

import { iqd } from '@/features/sales/testing/december';

import { floorCheckOf, parseFloorMisses } from './targetFloors';

test('value floors', () => {
  const skus = [{ sku_code: 'a', unit_price_iqd: 1000 }, { sku_code: 'b' }];
  const row = { value_iqd: 12_000, floor_iqd: 10_000, cells: { a: 10 } };
  expect([{ a: 7 }, { a: 8 }, {}, { b: 1 }].map((draft) => floorCheckOf(skus, row, draft)?.below)).toEqual([
    true,
    false,
    false,
    undefined,
  ]);
  const misses = [{ employee_id: 'e1', value: iqd(5), floor: iqd(6) }, { employee_id: 'e1' }, { employee_id: '' }];
  expect(parseFloorMisses(misses, true)).toEqual([{ employee_id: 'e1', value_iqd: 5e6, floor_iqd: 6e6 }]);
  expect(parseFloorMisses(misses, false)).toEqual([{ employee_id: 'e1' }]);
});
