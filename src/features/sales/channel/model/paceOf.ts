import type { BiRange } from '../../blocks';

/** What should be reached by today; a period that is over has no pace. */
export const paceOf = (range: BiRange | null): number | null => (range?.closed ? null : (range?.expected_pct ?? null));
