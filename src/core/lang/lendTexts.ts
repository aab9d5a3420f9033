import { addTexts, i18n, type Language, type Texts } from './i18n';

const LANGUAGES: readonly Language[] = ['ar', 'en'];
const textsOf = (language: Language) => i18n.getResourceBundle(language, 'translation') as Texts;

/**
 * Tests: texts for one file, for `beforeAll`. The next file finds keys in their place again, by which most tests know a
 * label.
 */
export function lendTexts(texts: Partial<Record<Language, Texts>>): () => void {
  const before = LANGUAGES.map((language) => ({ language, texts: { ...textsOf(language) } }));
  addTexts({ ar: {}, en: {}, ...texts });
  return () => {
    for (const { language, texts: known } of before) {
      i18n.removeResourceBundle(language, 'translation');
      i18n.addResourceBundle(language, 'translation', known);
    }
  };
}
