import { expect, test } from 'vitest';

import type { Texts } from '@/core/lang/i18n';

import { ALL_TEXTS as FILES } from './areas';

const ALL_TEXTS = FILES.map(({ ar, en }) => ({ ar: ar(), en: en() }));

const FORMS = { ar: ['zero', 'one', 'two', 'few', 'many', 'other'], en: ['one', 'other'] };

/** The key without its plural form; a lone `_other` is a word like any other. */
function baseOf(key: string, texts: Texts): string | null {
  const [, base] = /^(.+)_(?:zero|one|two|few|many|other)$/.exec(key) ?? [];
  return base && `${base}_other` in texts && `${base}_one` in texts ? base : null;
}

/** Each key, once for all its plural forms, with the placeholders of its texts. */
function outline(texts: Texts): string[] {
  const keys = new Map<string, Set<string>>();
  for (const [key, text] of Object.entries(texts)) {
    const base = baseOf(key, texts);
    const name = base ? `${base}_*` : key;
    const names = keys.get(name) ?? new Set();
    for (const [, placeholder] of text.matchAll(/\{\{\s*(\w+)/g)) names.add(placeholder as string);
    keys.set(name, names);
  }
  return [...keys].map(([name, names]) => [name, ...[...names].toSorted()].join(' ')).toSorted();
}

const missingForms = (texts: Texts, forms: readonly string[]) =>
  Object.keys(texts).flatMap((key) => {
    const base = baseOf(key, texts);
    return base ? forms.map((form) => `${base}_${form}`).filter((name) => !(name in texts)) : [];
  });

test('both languages have the same keys and placeholders, and every plural form', () => {
  const known = new Set<string>();
  for (const texts of ALL_TEXTS) {
    expect(outline(texts.ar)).toEqual(outline(texts.en));
    expect([missingForms(texts.ar, FORMS.ar), missingForms(texts.en, FORMS.en)]).toEqual([[], []]);
    const keys = Object.keys(texts.ar);
    expect(keys.filter((key) => known.has(key))).toEqual([]); // one area must not rewrite another's texts
    for (const key of keys) known.add(key);
  }
});

test('a prefix lies in one area, and no file of texts is left out of the app', () => {
  const files = Object.entries(import.meta.glob<{ en: Texts }>('/src/**/texts.en.ts', { eager: true }));
  expect(files.filter(([, { en }]) => !ALL_TEXTS.some((texts) => texts.en === en)).map(([name]) => name)).toEqual([]);

  // `sales.total` has the prefix `sales`, and `sales.erp.total` one of its own
  const prefixOf = (key: string) => key.split('.').slice(0, -1).slice(0, 2).join('.');
  const homes = new Map<string, string>();
  const strays = files.flatMap(([name, { en }]) => {
    const [, area = ''] = /^\/src\/(features\/[^/]+|.+(?=\/))/.exec(name) ?? [];
    return Object.keys(en).filter((key) => {
      const home = homes.get(prefixOf(key)) ?? area;
      homes.set(prefixOf(key), home);
      return home !== area;
    });
  });
  expect(strays).toEqual([]);
});
