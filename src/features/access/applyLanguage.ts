import type { Language } from '@/core/lang/i18n';
import { setAppLanguage } from '@/core/lang/language';
import { applyLanguageChoice } from '@/core/lang/languageChoice';

import { languagePorts } from './languagePorts';

/** What became of the layout, which turns only when the app starts again. */
export type LanguageSwitch = 'done' | 'restarting' | 'next_start';

/**
 * Rejects when nothing was changed. The HR card gets every choice, also the language that it seems to have: an earlier
 * choice may still be on its way there.
 */
export async function applyLanguage(language: Language): Promise<LanguageSwitch> {
  let outcome: Awaited<ReturnType<typeof setAppLanguage>> = 'unchanged';
  await applyLanguageChoice(language, null, {
    ...languagePorts(),
    setAppLanguage: async (chosen) => (outcome = await setAppLanguage(chosen)),
  });
  if (outcome === 'unchanged') return 'done';
  return outcome === 'reloading' ? 'restarting' : 'next_start';
}
