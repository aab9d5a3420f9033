import { expect, test } from 'vitest';

import type { PlanRow } from './dayPlan';
import { orderPlan } from './planOrder';

const rowOf = (row: Partial<PlanRow>) => ({
  client_id: '',
  lat: null,
  lng: null,
  distance_m: null,
  done: false,
  ord: 9,
  ...row,
});

test('rows that were put in order come first; the rest open before done, nearest first, without a distance last', () => {
  const rows = [
    { client_id: 'nowhere2', ord: 2 },
    { client_id: 'done', lat: 33, lng: 44, done: true },
    { client_id: 'nowhere1', ord: 1 },
    { client_id: 'far', lat: 33.1, lng: 44, distance_m: 1 },
    { client_id: 'told', distance_m: 500 },
  ].map(rowOf);
  const order = (stored: string[] | null) => orderPlan(rows, { lat: 33, lng: 44 }, stored).map((row) => row.client_id);
  expect(order(null)).toEqual(['told', 'far', 'nowhere1', 'nowhere2', 'done']);
  expect(order(['far', 'gone', 'done', 'far'])).toEqual(['done', 'far', 'told', 'nowhere1', 'nowhere2']);
});
