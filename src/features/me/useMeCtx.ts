import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { type ViewContext, viewContext } from '@/core/format/viewContext';

/** The surroundings of the Me area's texts. */
export function useMeCtx(now: number): ViewContext {
  const { i18n } = useTranslation();
  const lang = i18n.language?.startsWith('en') ? 'en' : 'ar';
  return useMemo(() => viewContext(now, lang), [now, lang]);
}
