import { readFileSync } from 'node:fs';
import { Script } from 'node:vm';

import { expect, test } from 'vitest';

import { buildPdfPage } from '@/ui/paper/buildPdfPage';

const moduleOf = (name: string): string => readFileSync(`node_modules/pdfjs-dist/legacy/build/${name}.min.mjs`, 'utf8');

/** An update of the renderer may bring another one, and phones with an old web view would open no PDF at all. */
test("the renderer's modules arrive whole, and without static blocks", () => {
  const page = buildPdfPage({ lib: moduleOf('pdf'), worker: moduleOf('pdf.worker') });
  const { lib = '', worker = '' } = JSON.parse(/RENDERER = (\{.*\});$/m.exec(page)?.[1] ?? '') as Record<
    string,
    string
  >;
  expect(lib + worker).not.toMatch(/static\s*\{/);
  const plainLib = lib.replaceAll('import.meta', '({})').replace(/export\s*\{[^{}]*\};?\s*$/, '');
  expect(() => [new Script(worker), new Script(`async () => {${plainLib}}`)]).not.toThrow();
});
