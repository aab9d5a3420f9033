import { oneOf } from '@/core/feature/parse';
import type { ViewContext } from '@/core/format/viewContext';

import type { Refused } from '../../kit/writeNow';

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

export function errorLine({ t }: ViewContext, { forbidden, codes }: Refused): string {
  const known = codes.map((code) => oneOf(code, CODES)).find(Boolean);
  return t(forbidden ? FORBIDDEN_KEY : `team_rules.err_${known ?? 'generic'}`);
}
