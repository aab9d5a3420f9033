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
  // straight into the store: `addResourceBundle` would copy every text twice, at every start
  Object.assign(i18n.getResourceBundle('ar', 'translation') as object, texts.ar);
  Object.assign(i18n.getResourceBundle('en', 'translation') as object, texts.en);
}

export const currentLanguage = (): Language => (i18n.language === 'en' ? 'en' : 'ar');
