/*
 * Turns filters into the request paths of the three company lists. The parts for brands and person
 * are shared; each list adds its own way of naming the days, or none. A parameter that is null or
 * undefined is left to `withQuery` to drop, so the helpers need no branches for empty filters.
 */
import { withQuery } from '@/core/net/paths';

import type { CompanyFilters, WhoPick } from './companyFilters';
import { opportunitiesWindow, visitsWindow, type VisitsWindow } from './dateWindow';

interface Served {
  /** Several brands may be named. */
  readonly multi: boolean;
  /**
   * Without it a supervisor or team leader is not sent at all; a rep still is.
   */
  readonly tiers: boolean;
}

const PAGE_SIZE = 50;

/**
 * Joining no brands gives an empty string, which becomes null so that no bare `brand_ids=` is
 * sent.
 */
const brandParam = (brands: readonly string[], multi: boolean) =>
  multi ? { brand_ids: brands.join(',') || null } : { brand_id: brands[0] };

function whoParam(who: WhoPick | null, tiers: boolean, repKey = 'employee_id') {
  if (who?.kind === 'rep') return { [repKey]: who.id };
  return who && tiers ? { [`${who.kind}_id`]: who.id } : {};
}

export const windowParams = ({ period, from, to }: VisitsWindow) => (period ? { period } : { from, to });

/** Always a team's summary: `rep_id` makes it a team of one, where `employee_id` would give that person's own. */
export const companyVisitsPath = (
  { brands, who, date }: CompanyFilters,
  { now, multi, tiers }: Served & { now: number },
): string =>
  withQuery('/field/visits', {
    ...windowParams(visitsWindow(date, now)),
    ...brandParam(brands, multi),
    ...whoParam(who, tiers, 'rep_id'),
  });

export function companyOpportunitiesPath(
  { brands, who, date }: CompanyFilters,
  { now, multi, tiers, minPieces, cursor }: Served & { now: number; minPieces?: number | null; cursor?: string | null },
): string {
  // Sent as two days even for a whole month; this path carries no `period`.
  const { from, to } = opportunitiesWindow(date, now);
  return withQuery('/field/opportunities', {
    limit: PAGE_SIZE,
    ...brandParam(brands, multi),
    ...whoParam(who, tiers),
    from,
    to,
    min_pieces: Number.isInteger(minPieces) && Number(minPieces) >= 0 ? minPieces : null,
    cursor,
  });
}

/**
 * Takes no date from the filters, so a picked window has no effect on this list.
 */
export const companyQuietPath = (
  { brands, who }: CompanyFilters,
  { multi, tiers, cursor }: Served & { cursor?: string | null },
): string =>
  withQuery('/field/pharmacies', {
    limit: 100,
    ...brandParam(brands, multi),
    ...whoParam(who, tiers),
    status: 'quiet',
    sort: 'pieces_6m',
    cursor,
  });
