import { expect, test } from 'vitest';

import { items, section } from './items';

const row = (key: string) => ({ key, icon: 'clock', tone: 'red', title: key, meta: null, target: null }) as const;

test('a list is joined from what there is', () => {
  const meta = { type: 'meta', key: 'm', text: 'x' } as const;
  expect(items(meta, null, [meta, meta], false, undefined)).toHaveLength(3);
});

test('a section is nothing without rows, and marks the ends of its run', () => {
  expect(section('late', 'Late orders', 'nav', [])).toEqual([]);
  expect(section('late', '', 'nav', [row('a')]).map(({ key }) => key)).toEqual(['late:a']);
  expect(section('late', 'Late orders', 'nav', [row('a'), row('b')])).toMatchObject([
    { type: 'section', key: 'late:h', title: 'Late orders', link: null },
    { type: 'nav', key: 'late:a', first: true, last: false },
    { type: 'nav', key: 'late:b', first: false, last: true },
  ]);
});
