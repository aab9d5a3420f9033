import { readdirSync, readFileSync } from 'node:fs';

import { expect, test } from 'vitest';

const word = (stems: string) => new RegExp(`(?<![ء-ْ])[وبل]?(?:ال|ل)?(?:${stems})(?![ء-ْ])`);

/** What `src/core/lang/GLOSSARY.md` has another word for. */
const NOT = [
  word('سيرفر|خادم|هاتف|هاتفك|موبايل|مزامنة|البارحة|الآن|يرجى|الرجاء|تعذّر|[تن]قدر|حاول|لا يوجد|كلمة السر|عينات|عينة'),
  /(?<![ء-ْ])(?:ال)?نت(?![ء-ْ])/,
  /\?/,
];

test('the Arabic texts follow the glossary', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((file) =>
    file.endsWith('texts.ar.ts'),
  );
  const lines = files.flatMap((file) => readFileSync(`src/${file}`, 'utf8').split('\n'));
  const texts = lines.filter((line) => line.trimStart().startsWith("'"));
  expect(texts.length).toBeGreaterThan(1000);
  expect(texts.filter((line) => NOT.some((other) => other.test(line.replace('رقم الهاتف', ''))))).toEqual([]);
});
