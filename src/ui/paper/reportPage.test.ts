import { expect, test } from 'vitest';

import { columnsSvg, lineSvg } from './chartSvg';
import { fontFaceCss } from './fontFace';
import { pageHtml, PDF_COLORS, sectionHtml, tableHtml, tilesHtml } from './reportPage';

const page = {
  lang: 'ar',
  brand: 'مكتب',
  madeAt: 'اليوم',
  title: 'المبيعات <"A&B">',
  tiles: [],
  sections: ['<section>1</section>', '<section>2</section>'],
  footer: 'داخلي',
} as const;

test('the page follows its language, and leaves out what it has not', () => {
  const arabic = pageHtml(page);
  expect(arabic).toContain('<html lang="ar" dir="rtl">');
  expect(arabic).toContain("font-family:'TarvoPlexArabic'");
  expect(arabic).not.toMatch(/<div class="(period|tiles)"/);
  expect(arabic.match(/المبيعات &lt;&quot;A&amp;B&quot;&gt;/g)).toHaveLength(2); // the title and the footer
  expect(pageHtml({ ...page, lang: 'en', period: 'March' })).toMatch(/dir="ltr"[^]*<div class="period">March</);
});

test('tables, tiles and sections', () => {
  const table = { head: ['A', '<B>'], rows: [['1', null]], totals: [['2', '3']] };
  expect(tableHtml(table)).toBe(
    '<table><thead><tr><th>A</th><th>&lt;B&gt;</th></tr></thead>' +
      '<tbody><tr><td>1</td><td></td></tr><tr class="tot"><td>2</td><td>3</td></tr></tbody></table>',
  );
  expect(tableHtml({ ...table, rows: [] })).toBe('');
  expect(sectionHtml('Empty', '')).toBe('');
  expect(tilesHtml([{ label: 'a', value: '1', note: 'n', tone: 'down' }])).toContain('<div class="tn down">n</div>');
});

test('charts', () => {
  expect(lineSvg(['a'], [1], '#000')).toBe('');
  expect(columnsSvg([], [])).toBe('');
  expect(lineSvg(['a', 'b', 'c'], [1, Number.NaN, 3], '#000')).not.toContain('NaN');
  const fills = (svg: string) => [...svg.matchAll(/<rect[^>]*fill="([^"]+)"/g)].map(([, fill]) => fill);
  const { red, grey } = PDF_COLORS;
  expect(fills(columnsSvg(['a', 'b', 'c'], [1, 2, 3]))).toEqual([grey, grey, grey]);
  expect(fills(columnsSvg(['a', 'b', 'c'], [1, 2, 3], String, 2))).toEqual([grey, grey, red]);
});

test('a font whose text is broken is left out', () => {
  const font = { family: 'F', weight: 400, base64: 'AAEC' } as const;
  expect(fontFaceCss([font, { ...font, base64: 'AA\nEC' }, { ...font, base64: '' }])).toBe(fontFaceCss([font]));
});
