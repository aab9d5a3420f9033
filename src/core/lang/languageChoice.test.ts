import { expect, test } from 'vitest';

import type { Preferences } from '@/core/sync/preferences/preferences';

import type { Language } from './i18n';
import { applyLanguageChoice, isLang, languageRows, preselectLanguage } from './languageChoice';

test.each([
  [{ activePick: 'en', bootstrapHr: 'ar', loginHr: 'ar' }, 'en'],
  [{ activePick: null, bootstrapHr: 'ar', loginHr: 'en' }, 'ar'],
  [{ activePick: null, bootstrapHr: null, loginHr: 'ar' }, 'ar'],
  [{ activePick: null, bootstrapHr: undefined, loginHr: undefined }, 'en'],
] as const)('%j preselects %s', (known, lang) => expect(preselectLanguage({ ...known, current: 'en' })).toBe(lang));

test('the rows say which language HR has noted', () => {
  const metas = (hr: Language | null) => languageRows(hr, (key) => key).map(({ title, meta }) => [title, meta]);
  expect(metas('en')).toEqual([
    ['\u0627\u0644\u0639\u0631\u0628\u064a\u0629', null],
    ['English', 'login.from_your_hr_card'],
  ]);
  expect(metas('ar').map(([, meta]) => meta)).toEqual(['login.from_your_hr_card', 'login.english']);
  expect(['ar', 'en', 'AR', null].map(isLang)).toEqual([true, true, false, false]);
});

test.each([
  ['ar', 'ar', 'unchanged', []],
  ['en', 'ar', 'queued', [{ language: 'en' }]],
  ['ar', null, 'queued', [{ language: 'ar' }]],
] as const)('%s is applied where HR has %s, and sent if that is news', async (lang, hr, outcome, sent) => {
  const queued: Preferences[] = [];
  const steps: string[] = [];
  const answer = await applyLanguageChoice(lang, hr, {
    enqueue(prefs) {
      queued.push(prefs);
      steps.push('queued');
    },
    direct: async () => undefined,
    readPending: () => null,
    writePending: () => undefined,
    beforeApply: () => void steps.push('saved'),
    setAppLanguage: async (applied) => steps.push(applied),
  });
  expect([answer, queued]).toEqual([outcome, sent]);
  expect(steps).toEqual([...sent.map(() => 'queued'), 'saved', lang]);
});
