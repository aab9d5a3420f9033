import { test } from 'vitest';

import { inboxFigures } from './inbox';
import type { Figure } from './measure';
import { outboxFigures } from './outbox';
import { sizeFigures } from './sizes';
import { startFigures } from './start';
import { vaultFigures } from './vault';

function lineOf({ label, value, unit, against }: Figure): string {
  const digits = value < 10 ? 2 : 0;
  const figure = Number.isNaN(value)
    ? '-'
    : value.toLocaleString('en', { minimumFractionDigits: digits, maximumFractionDigits: digits });
  const ratio = against === undefined ? '' : `× ${(value / against).toFixed(2)}`;
  return `${label.padEnd(52)}${figure.padStart(8)} ${unit.padEnd(10)}${ratio}`;
}

test('what must stay fast', async () => {
  const groups: string[] = [];
  for (const measure of [startFigures, sizeFigures, outboxFigures, inboxFigures, vaultFigures]) {
    groups.push((await measure()).map(lineOf).join('\n'));
  }
  console.log(`\n${groups.join('\n\n')}\n\nEach ratio compares its line with the one above.\n`);
});
