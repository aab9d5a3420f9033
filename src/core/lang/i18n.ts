import { createInstance } from 'i18next';
import { initReactI18next } from 'react-i18next';

export type Language = 'ar' | 'en';
/** Flat: the key is the whole dotted name. Plurals carry i18next's suffixes (`_one`, `_few`, …). */
export type Texts = Readonly<Record<string, string>>;

/** The translation instance that every screen uses. Each area adds its own texts at start-up. */
export const i18n = createInstance();

void i18n.use(initReactI18next).init({
  lng: 'ar',
  fallbackLng: 'ar',
  keySeparator: false,
  nsSeparator: false,
  initAsync: false,
  interpolation: { escapeValue: false },
  resources: { ar: { translation: {} }, en: { translation: {} } },
});

export function addTexts(texts: Record<Language, Texts>): void {
  i18n.addResourceBundle('ar', 'translation', texts.ar, true, true);
  i18n.addResourceBundle('en', 'translation', texts.en, true, true);
}

export const currentLanguage = (): Language => (i18n.language === 'en' ? 'en' : 'ar');
