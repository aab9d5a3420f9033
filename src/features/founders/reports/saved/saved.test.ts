import { expect, test } from 'vitest';

import { savedTitleCopy } from './savedCopy';
import { parseSavedList, savedRequest } from './savedReport';

const SAVED = { id: 3, key: 'vendaro_top', name: ' Top ', period: { from: '2025-05-09', to: '2025-05-01' } };

test('a list is read from the first member that is there', () => {
  const list = [SAVED, { ...SAVED, key: 'profit' }, { ...SAVED, name: ' ' }, null];
  expect(parseSavedList({ saved: null, reports: list })).toEqual([
    { id: '3', key: 'vendaro_top', name: 'Top', filters: {}, period: null, created_by: null, created_at: null },
  ]);
  expect(parseSavedList({ saved: {}, reports: list })).toBeNull();
});

test('a report is saved with its own filters, and named by them', () => {
  const draft = { key: 'sales', name: ' Baghdad ', filters: { store: '10', rep: 'x' }, period: null } as const;
  expect(savedRequest(draft)).toEqual({
    key: 'sales',
    name: 'Baghdad',
    filters: { store: '10' },
    period: null,
  });
  expect(savedTitleCopy('sales', draft.filters)).toMatchObject({
    join: [{ key: 'founders.report_sales' }, { key: 'founders.store_10' }],
  });
  expect(savedTitleCopy('vendaro_top', { brand: 'Cardeva', item: 'C5', min_iqd: '5', store: 'Karkh' })).toMatchObject({
    join: [{ key: 'founders.report_vendaro_top' }, { text: 'Cardeva' }],
  });
});
