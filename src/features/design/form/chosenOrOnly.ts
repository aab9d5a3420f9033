import type { Named } from '../desk/members';

/** The chosen brand, or the only one: an employee with one brand is not asked to choose. */
export const chosenOrOnly = (chosen: string | null, brands: readonly Named[]): string | null =>
  chosen ?? (brands.length === 1 ? (brands[0]?.id ?? null) : null);
