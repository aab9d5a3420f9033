import { createInstance } from 'i18next';
import { initReactI18next } from 'react-i18next';

export type Language = 'ar' | 'en';
/** Flat: the key is the whole dotted name. Plurals carry i18next's suffixes (`_one`, `_few`, …). */
export type Texts = Readonly<Record<string, string>>;
/** Both languages of one subject, each behind a function, so that nobody loads the one that they do not read. */
export type TextFiles = Readonly<Record<Language, () => Texts>>;

/** Every `texts.en.ts` enters itself here, so that a key which no file has is a type error. */
export interface Catalogue {}
type Written = { [File in keyof Catalogue]: keyof Catalogue[File] }[keyof Catalogue];
/** `days` for `days_one`: the count chooses the form. */
type Counted<Key> = Key extends `${infer Base}_one` ? Base : never;
export type TextKey = Written | Counted<Written>;
/** What may follow a beginning: `KeyAfter<'requests.'>` is every word that makes a key with it. */
export type KeyAfter<Start extends string, Key = TextKey> = Key extends `${Start}${infer Rest}` ? Rest : never;
export type Translate = (key: TextKey, options?: Record<string, unknown>) => string;

const files: TextFiles[] = [];

/** Filled when somebody first looks into it. */
function textsIn(language: Language) {
  const translation: Record<string, string> = {};
  let filled = 0;
  return {
    get translation(): Texts {
      for (; filled < files.length; filled++) Object.assign(translation, files[filled]?.[language]());
      return translation;
    },
  };
}

/** The translation instance that every screen uses. Each area adds its own texts at start-up. */
export const i18n = createInstance();

void i18n.use(initReactI18next).init({
  lng: 'ar',
  fallbackLng: 'ar',
  keySeparator: false,
  nsSeparator: false,
  initAsync: false,
  interpolation: { escapeValue: false },
  resources: { ar: textsIn('ar'), en: textsIn('en') },
});

export const addTexts = (texts: TextFiles): void => void files.push(texts);

export const currentLanguage = (): Language => (i18n.language === 'en' ? 'en' : 'ar');

/** In the current language, for what is said outside a screen. */
export const translate: Translate = (key, options) => i18n.t(key, options);
