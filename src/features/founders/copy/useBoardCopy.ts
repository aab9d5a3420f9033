/*
 * Gives components one object with the translator, the language and a function that turns copy
 * values into strings.
 */
import { useMemo } from 'react';

import type { Language, Translate } from '@/core/lang/i18n';
import { useLanguage, useT } from '@/core/lang/useT';

import { type FoundersCopy, renderCopy } from './copy';

export interface BoardCopy {
  readonly t: Translate;
  readonly lang: Language;
  /** What a copy value says now; empty without one. */
  readonly r: (copy: FoundersCopy | null | undefined) => string;
}

export function useBoardCopy(): BoardCopy {
  const t = useT();
  const lang = useLanguage();
  // The object keeps its identity until t or lang changes, so it can serve as a hook dependency.
  return useMemo(() => ({ t, lang, r: (copy) => (copy ? renderCopy(t, copy) : '') }), [t, lang]);
}
