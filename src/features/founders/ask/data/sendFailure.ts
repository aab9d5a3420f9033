import type { Failure } from '@/core/feature/failureOf';

import { REFUSALS, refusedBudget } from '../wire';
import { type AskBudget, parseBudget } from './question';

/** Why a question was not taken. */
export type SendFailure =
  | { readonly kind: 'budget'; readonly budget: AskBudget | null }
  | { readonly kind: 'too_long' | 'unavailable' | 'offline' | 'failed' };

export function sendFailure({ kind, status, code, details }: Failure): SendFailure {
  const is = (refusal: (typeof REFUSALS)[keyof typeof REFUSALS]) => status === refusal.status || code === refusal.code;
  if (is(REFUSALS.budget)) return { kind: 'budget', budget: parseBudget(refusedBudget(details)) };
  if (status === 422) return { kind: 'too_long' };
  if (is(REFUSALS.unavailable)) return { kind: 'unavailable' };
  return { kind: kind === 'offline' || code === 'timeout' ? 'offline' : 'failed' };
}
