import { addTexts, i18n, type Language, type Texts } from '../i18n';

const LANGUAGES: readonly Language[] = ['ar', 'en'];
const known = (language: Language) => i18n.getResourceBundle(language, 'translation') as Record<string, string>;

const FILES = import.meta.glob<Partial<Record<Language, Texts>>>('/src/**/texts.{ar,en}.ts', { eager: true });

export const textsOf = (language: Language): Texts =>
  Object.assign({}, ...Object.values(FILES).map((file) => file[language]));

/**
 * All texts of the app for one test file, as in `beforeAll(() => lendTexts())`, or only the given ones. The next file
 * finds keys in their place again, by which most tests know a label.
 */
export function lendTexts(only?: Partial<Record<Language, Texts>>): () => void {
  const before = LANGUAGES.map((language) => ({ language, texts: { ...known(language) } }));
  for (const { ar = {}, en = {} } of only ? [only] : Object.values(FILES)) addTexts({ ar: () => ar, en: () => en });
  return () => {
    for (const { language, texts } of before) {
      const lent = known(language);
      for (const key of Object.keys(lent)) delete lent[key];
      Object.assign(lent, texts);
    }
  };
}
