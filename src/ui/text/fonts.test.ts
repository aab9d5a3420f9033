import { expect, test } from 'vitest';

import { tokens } from '@/ui/theme/tokens';

import { resolveTextStyle } from './fonts';

const { fonts, typeScale } = tokens;
const { body, heading } = typeScale;

test.each([
  ['the variant decides in Latin', { variant: 'heading', children: 'Hello' }, fonts.display.bold, heading.lineHeight],
  ['figures alone are Latin', { variant: 'figure', children: 184.6 }, fonts.display.heavy, typeScale.figure.lineHeight],
  ['Arabic has its own face', { variant: 'body', children: 'مرحبا' }, fonts.arabic.regular, body.arLineHeight],
  ['one Arabic word is enough', { variant: 'body', children: 'Sales مبيعات' }, fonts.arabic.regular, body.arLineHeight],
  ['parts are read together', { variant: 'body', children: ['عدد ', 5] }, fonts.arabic.regular, body.arLineHeight],
  ['Arabic is never heavier than bold', { weight: 'heavy', children: 'مرحبا' }, fonts.arabic.bold, undefined],
  [
    'titles are never lighter than semibold',
    { variant: 'heading', weight: 'medium', children: 'Hi' },
    fonts.display.semibold,
    heading.lineHeight,
  ],
  ['a weight alone means running text', { weight: 'medium', children: 'Hi' }, fonts.body.medium, undefined],
] as const)('%s', (_, choice, fontFamily, lineHeight) => {
  expect(resolveTextStyle(choice)).toMatchObject(lineHeight ? { fontFamily, lineHeight } : { fontFamily });
});

test('without a variant and a weight the style of the caller stands alone', () => {
  expect(resolveTextStyle({ children: 'مرحبا' })).toBeNull();
});
