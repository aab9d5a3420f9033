import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { Script } from 'node:vm';

import { expect, test } from 'vitest';

import { buildPdfPage } from '@/ui/paper/buildPdfPage';

const { resolve } = createRequire(import.meta.url);
const textOf = (name: string) => readFileSync(resolve(`pdfjs-dist/legacy/build/${name}.min.mjs`), 'utf8');

/** As a plain script would have it, to see whether it is still whole. */
const withoutModuleWords = (lib: string) =>
  `async () => {${lib.replaceAll('import.meta', '({})').replace(/export\s*\{[^{}]*\};?\s*$/, '')}}`;

test('the installed PDF renderer fits into its page, and into old web views', () => {
  const page = buildPdfPage({ lib: textOf('pdf'), worker: textOf('pdf.worker') });
  const [, data = '', script = ''] = /<script>const RENDERER = (.*?});(\n[^]*?)<\/script>/.exec(page) ?? [];
  const renderer = JSON.parse(data) as Record<'lib' | 'worker', string>;
  // an update may bring another static block, and phones with a web view of 2020 would open no PDF at all
  expect(/static\s*\{/.test(renderer.lib + renderer.worker)).toBe(false);
  expect(() => new Script(withoutModuleWords(renderer.lib))).not.toThrow();
  expect(() => new Script(renderer.worker)).not.toThrow(); // no module: the page could not start it as a worker
  expect(() => new Script(script)).not.toThrow();
});
