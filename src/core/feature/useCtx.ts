import { useMemo } from 'react';

import { type ViewContext, viewContext } from '@/core/format/viewContext';
import { useLanguage } from '@/core/lang/useT';

/** What a screen hands to its view-models: the same record until the language or the minute changes. */
export function useCtx(now: number): ViewContext {
  const lang = useLanguage();
  return useMemo(() => viewContext(now, lang), [now, lang]);
}
