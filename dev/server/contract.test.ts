import { readFileSync } from 'node:fs';

import { expect, test } from 'vitest';

import { CONTRACT_FILE, contractOf } from './contract';

test('the page for whoever connects real servers is that of the areas', () => {
  const { text, lost } = contractOf();
  expect(lost, 'assumed, but no area has it').toEqual([]);
  expect(readFileSync(CONTRACT_FILE, 'utf8') === text, 'run `npm run contract`').toBe(true);
});
