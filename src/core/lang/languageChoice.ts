import { type PreferencePorts, writePrefs } from '@/core/sync/preferences/preferences';

import type { Language, Translate } from './i18n';

/** Each language by its own name, whatever the app speaks. */
export const ARABIC_AUTONYM = 'العربية';
export const ENGLISH_AUTONYM = 'English';

export const isLang = (value: unknown): value is Language => value === 'ar' || value === 'en';

type Known = Language | null | undefined;

/** The language in the employee's HR record. */
export const hrLanguage = (bootstrapLanguage: Known, loginLanguage: Known): Language | null =>
  bootstrapLanguage || loginLanguage || null;

export function preselectLanguage(known: {
  /** Picked on the sign-in screen. */
  activePick: Known;
  bootstrapHr: Known;
  loginHr: Known;
  current: Language;
}): Language {
  return known.activePick || hrLanguage(known.bootstrapHr, known.loginHr) || known.current;
}

interface LanguageRow {
  readonly lang: Language;
  readonly title: string;
  readonly meta: string | null;
}

export function languageRows(hrLang: Known, t: Translate): readonly LanguageRow[] {
  const fromHr = (lang: Language) => (hrLang === lang ? t('login.from_your_hr_card') : null);
  return [
    { lang: 'ar', title: ARABIC_AUTONYM, meta: fromHr('ar') },
    { lang: 'en', title: ENGLISH_AUTONYM, meta: fromHr('en') ?? t('login.english') },
  ];
}

export interface LanguagePorts extends PreferencePorts {
  /** The last moment before a restart may come. */
  beforeApply?(): void;
  setAppLanguage(lang: Language): Promise<unknown>;
}

/** Applies a language, after telling the server of one that HR does not know. */
export async function applyLanguageChoice(
  language: Language,
  hrLang: Known,
  ports: LanguagePorts,
): Promise<'queued' | 'sent' | 'pending' | 'unchanged'> {
  const outcome = language === hrLang ? 'unchanged' : await writePrefs({ language }, ports);
  ports.beforeApply?.();
  await ports.setAppLanguage(language);
  return outcome;
}
