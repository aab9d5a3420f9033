import { test } from 'vitest';

import type { Figure } from './measure';

function lineOf({ label, value, unit, against }: Figure): string {
  const digits = value < 10 ? 2 : 0;
  const figure = Number.isNaN(value)
    ? '-'
    : value.toLocaleString('en', { minimumFractionDigits: digits, maximumFractionDigits: digits });
  const ratio = against === undefined ? '' : `× ${(value / against).toFixed(2)}`;
  return `${label.padEnd(52)}${figure.padStart(8)} ${unit.padEnd(10)}${ratio}`;
}

type Measure = () => readonly Figure[] | Promise<readonly Figure[]>;

test('what must stay fast', async () => {
  const groups: string[] = [];
  for (const file of process.env['FIGURES']!.split(' ')) {
    const { figures } = (await import(`${import.meta.dirname}/figures/${file}`)) as { figures: Measure };
    groups.push((await figures()).map(lineOf).join('\n'));
  }
  console.log(`\n${groups.join('\n\n')}\n\nEach ratio compares its line with the one above.\n`);
});
