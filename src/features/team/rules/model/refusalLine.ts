import type { Failure } from '@/core/feature/failureOf';
import { oneOf } from '@/core/feature/parse';
import type { ViewContext } from '@/core/format/viewContext';

import { codesOf } from '../../kit/useTeamWrite';

const FORBIDDEN_KEY = 'team_rules.err_forbidden';

const CODES = [
  'not_eligible',
  'not_in_team',
  'past',
  'out_of_range',
  'no_brand',
  'overlap',
  'too_short',
  'too_long',
  'started',
] as const;

/** Null leaves it to the words that all writes share. */
export function refusalLine({ t }: ViewContext, failure: Failure): string | null {
  if (failure.kind === 'forbidden') return t(FORBIDDEN_KEY);
  const known = codesOf(failure)
    .map((code) => oneOf(code, CODES))
    .find(Boolean);
  return known ? t(`team_rules.err_${known}`) : null;
}
