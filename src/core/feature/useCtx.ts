import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { type ViewContext, viewContext } from '@/core/format/viewContext';

/** What a screen hands to its view-models: the same record until the language or the minute changes. */
export function useCtx(now: number): ViewContext {
  const { i18n } = useTranslation();
  const lang = i18n.language?.startsWith('en') ? 'en' : 'ar';
  return useMemo(() => viewContext(now, lang), [now, lang]);
}
