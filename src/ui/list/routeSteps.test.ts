/*
 * Checks the spoken summary of a stepper in two languages, and which labels may shrink.
 */
import { afterEach, beforeAll, expect, test } from 'vitest';

import { i18n } from '@/core/lang/i18n';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { stepLabelShrinks, stepperSummary, type RouteStep } from './routeSteps';

beforeAll(() => lendTexts());
// The language is shared by the tests, so English must not stay on for the next one.
afterEach(() => i18n.changeLanguage('ar'));

const steps: RouteStep[] = [
  { label: 'أُرسل', state: 'done' },
  { label: 'المدير', state: 'now' },
  { label: 'HR', state: 'next' },
];

test('the summary names every step and where the request is, in the language of the user', async () => {
  expect(stepperSummary(steps)).toBe('أُرسل: تمّ، المدير: هسه، HR: لاحقاً');
  await i18n.changeLanguage('en');
  expect(stepperSummary(steps)).toBe('أُرسل: done, المدير: now, HR: next');
});

test('only a label of several words gives up width', () => {
  // Spaces around a single word do not count: there must be a gap between two words.
  expect(['المدير المباشر', 'HR', ' HR '].map(stepLabelShrinks)).toEqual([true, false, false]);
});
