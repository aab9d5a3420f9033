import { expect, test } from 'vitest';

import { bdiHtml, esc, safeImg, scriptJson } from './html';

const isolated = (run: string) => `<bdi>${run}</bdi>`;

test.each([
  ['the stop stays outside', 'كمية 12 pcs.', `كمية ${isolated('12 pcs')}.`],
  ['a bracket opens no run, and closes one', '(50%)', `(${isolated('50%)')}`],
  ['figures and their comma', 'يوم 3, 4 و5', `يوم ${isolated('3, 4')} و${isolated('5')}`],
  ['older isolates go', '\u2068Sara\u2069 وعلي', `${isolated('Sara')} وعلي`],
  ['escaped in pieces', 'A<b>أ & "ب"', `${isolated('A')}&lt;${isolated('b')}&gt;أ &amp; &quot;ب&quot;`],
  ['nothing', null, ''],
])('Arabic with Latin in it: %s', (_, text, html) => expect(bdiHtml(text, 'ar')).toBe(html));

test('English is escaped and never isolated', () => {
  expect(bdiHtml(`\u2066O'Neil & <co>\u2069 12`, 'en')).toBe('O&#39;Neil &amp; &lt;co&gt; 12');
  expect([esc(0), esc(null), esc(undefined)]).toEqual(['0', '', '']);
});

test('only a picture in the text itself is taken', () => {
  const good = ['data:image/png;base64,AA==', 'data:image/svg+xml;base64,PHN2Zy8+'];
  const bad = [
    'data:image/gif;base64,AA==',
    'data:image/png;base64,AA==" onerror="x',
    'data:image/png;base64,AA==\n',
    'https://tarvo.example/a.png',
    'data:image/png;base64,',
    '',
    null,
  ];
  expect(good.map(safeImg)).toEqual(good);
  expect(bad.map(safeImg)).toEqual(bad.map(() => null));
});

test('no text ends the script that carries it', () => {
  const data = { title: '</script><!-- & \u2028' };
  expect(scriptJson(data)).not.toMatch(/[<>&]/);
  expect(JSON.parse(scriptJson(data))).toEqual(data);
});
