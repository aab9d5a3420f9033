import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { Script } from 'node:vm';

import { expect, test } from 'vitest';

import { buildPdfPage } from '@/ui/paper/buildPdfPage';

const { resolve } = createRequire(import.meta.url);
const textOf = (name: string) => readFileSync(resolve(`pdfjs-dist/legacy/build/${name}.min.mjs`), 'utf8');

test('the installed PDF renderer fits into its page', () => {
  const lib = textOf('pdf');
  const page = buildPdfPage({ lib, worker: textOf('pdf.worker') });
  const [, data = '', script = ''] = /<script>const RENDERER = (.*?});(\n[^]*?)<\/script>/.exec(page) ?? [];
  const renderer = JSON.parse(data) as Record<'lib' | 'worker', string>;
  expect(renderer.lib === lib).toBe(true);
  expect(() => new Script(renderer.worker)).not.toThrow(); // no module: the page could not start it as a worker
  expect(() => new Script(script)).not.toThrow();
});
