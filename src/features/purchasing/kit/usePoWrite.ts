/*
 * Wraps the two core write hooks so that a failed write is worded for this area through the
 * current translator; only the first hook lets its caller supply other wording.
 */
import { useWrite, type Write } from '@/core/feature/useWrite';
import { useWriteInTurn } from '@/core/feature/useWriteInTurn';
import { useT } from '@/core/lang/useT';

import { refusalText } from '../data/failure';

/** A form's writes, with the area's words for a refusal. */
export function usePoWrite(wordsFor = refusalText): Write {
  const t = useT();
  return useWrite({ refusal: (failure) => wordsFor(t, failure) });
}

export function usePoWriteInTurn(): Write {
  const t = useT();
  return useWriteInTurn((failure) => refusalText(t, failure));
}
