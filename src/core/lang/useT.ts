import { useTranslation } from 'react-i18next';

import type { Language, Translate } from './i18n';

/** For a component without a `ViewContext`. It is drawn again when the language changes. */
export const useT = (): Translate => useTranslation().t;

export const useLanguage = (): Language => (useTranslation().i18n.language?.startsWith('en') ? 'en' : 'ar');
