import { expect, test } from 'vitest';
import { z } from 'zod';

import { lenient, lenientList, MoneySchema, parseWith, WordsSchema } from './schema';

const Page = z.object({ rows: lenientList(z.object({ name: WordsSchema, net: lenient(MoneySchema) })) });

test('an odd member or row costs only itself, and an odd body is null', () => {
  const net = { amount: 5, currency: 'IQD' };
  const rows = [
    { name: 'Karkh', net },
    { name: { ar: 'البصرة' }, net: { ...net, amount: 0.5 } },
    { name: 7 },
    {},
    null,
  ];
  expect(parseWith(Page, { rows })?.rows).toEqual([
    { name: { ar: 'Karkh', en: 'Karkh' }, net },
    { name: { ar: 'البصرة', en: '' }, net: null },
  ]);
  expect([{}, { rows: 3 }, 'html'].map((body) => parseWith(Page, body))).toEqual([{ rows: [] }, { rows: [] }, null]);
});
