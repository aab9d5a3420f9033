/*
 * Builds the list of clients shown around the phone. One request to the server brings three lists;
 * when `orOffline` turns to the phone, the pack and the directory give the same three. These are
 * joined by id, sorted by distance if a position is known, and turned into one row type. Until
 * that is done, the hook shows the same user's last rows or a search of the pack.
 */
import { useCallback } from 'react';

import { appendNew } from '@/core/feature/appendNew';
import { type JsonRecord, numberOf, recordOf, recordsOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { DAY_MS } from '@/core/format/days';
import type { Point } from '@/core/format/metresBetween';
import { withQuery } from '@/core/net/paths';
import { clock } from '@/platform/clock/clock';

import { crmBff } from '../base/crmBff';
import { useFieldUser } from '../base/fieldUser';
import { orOffline } from '../base/requestErrors';
import { directoryReady, searchDirectory, strangerOf } from './clientDirectory';
import { NEARBY_KEY } from './clientKeys';
import { basicsOf, type ClientBasics } from './crmClient';
import { getFieldPack, ownClients, type PackHit, searchPack } from './fieldPack';
import { lastSpot, listPosition } from './listPosition';
import { nearestFirst } from './nearestFirst';
import { metresTo, parsePackClient } from './packClient';

/**
 * Serves the phone's own lists twice: as the radius given to the directory search and as the limit
 * of `near`, where exactly 2000 metres still counts.
 */
const NEAR_M = 2000;

export interface NearbyClient extends ClientBasics {
  /**
   * Null without a position to measure from, or for a client without a pin.
   */
  readonly distance_m: number | null;
  readonly last_visit_at: string | null;
  /** Whole days since then. */
  readonly last_visit_days: number | null;
  readonly mine: boolean;
  readonly waiting_approval: boolean;
  readonly district: string | null;
}

interface NearbyOptions {
  /** Debounce it: each new text may wait six seconds for a position. */
  readonly search?: string;
  /** Only part of the key. */
  readonly brandId?: string | null;
  /**
   * Applies to each list before they are joined, so the result can hold more rows than this.
   */
  readonly limit?: number;
  readonly areas?: readonly (string | number)[];
}

/**
 * The two marks are set on the server's rows and absent on the phone's, where `list_status`
 * decides instead.
 */
type NearbyRow = PackHit & Partial<Pick<NearbyClient, 'mine' | 'waiting_approval'>>;
type Lists = Readonly<Record<'near' | 'mine' | 'found', readonly NearbyRow[]>>;

function fieldRowToNearby(row: NearbyRow, nowMs: number): NearbyClient {
  // A client never visited parses to NaN and ends as null. A visit 36 hours ago gives 1, and a
  // time ahead of the phone's clock gives -1, which is raised to 0.
  const days = Math.floor((nowMs - Date.parse(row.last_visit_at ?? '')) / DAY_MS);
  return {
    ...basicsOf(row),
    distance_m: row.distance_m,
    last_visit_at: row.last_visit_at,
    last_visit_days: Number.isNaN(days) ? null : Math.max(0, days),
    mine: row.mine ?? row.list_status !== 'not_mine',
    waiting_approval: row.waiting_approval ?? row.list_status === 'waiting',
    district: row.district_ar ?? row.district_en,
  };
}

function parseRow(row: JsonRecord): NearbyRow | null {
  const client = parsePackClient(row);
  // Only a literal true counts. Both marks are thus set for a server row, even when absent from
  // it, and `list_status` is not consulted later.
  const marks = { mine: row['mine'] === true, waiting_approval: row['waiting_approval'] === true };
  return client && { ...client, ...marks, distance_m: numberOf(row['distance_m']) };
}

function parseLists(body: unknown): Lists {
  const { near, mine, found } = recordOf(body);
  return { near: recordsOf(near, parseRow), mine: recordsOf(mine, parseRow), found: recordsOf(found, parseRow) };
}

/**
 * Null means that the phone has nothing to answer from, which differs from empty lists: those are
 * an answer.
 */
function phoneLists(search: string, near: Point | null, limit: number): Lists | null {
  if (!getFieldPack() && !directoryReady()) return null;
  const own = ownClients();
  const mine = searchPack(search, near, limit);
  // Clients already in `mine` are excluded by id, so that the directory does not bring them a
  // second time.
  const others = searchDirectory(search, { near, radiusM: NEAR_M, limit, exclude: mine.map(({ id }) => id) }).map(
    (hit): NearbyRow => {
      // the pack wants the text in one piece, so the directory also finds own clients
      const known = own.get(hit.id);
      // The own record wins over the directory's, because it carries the list status, the last
      // visit and the clinics that the distance is measured to.
      if (known) return Object.assign({ distance_m: metresTo(known, near) }, known);
      return Object.assign(strangerOf(hit), {
        district_ar: hit.area,
        district_en: hit.area,
        distance_m: hit.distance_m,
      });
    },
  );
  // Without a position the distances are null and `near` stays empty. The directory's hits go into
  // `found` only for a search; otherwise they count just as neighbours.
  return {
    mine,
    near: [...mine, ...others]
      .filter(({ distance_m: metres }) => metres !== null && metres <= NEAR_M)
      .toSorted(nearestFirst),
    found: search ? others : [],
  };
}

/**
 * Filters before it cuts, so an invalid id takes none of the twenty places: '12', 'x' and 7 give
 * "12,7". The order is kept, and the same ids in another order make another query key.
 */
const areaParam = (areas: NearbyOptions['areas'] = []): string =>
  areas
    .filter((id) => /^\d+$/.test(String(id)))
    .slice(0, 20)
    .join(',');

export async function fetchNearbyClients({ search = '', limit = 80, areas }: NearbyOptions = {}): Promise<
  NearbyClient[]
> {
  const q = search.trim();
  // Comes before the request, since the request, the phone's lists and the final sort all measure
  // from this one position.
  const position = await listPosition();
  // The cap of 200 holds for the server alone: with a limit of 500 the phone's lists still get
  // 500.
  const path = withQuery('/field/my-clients', {
    limit: Math.min(limit, 200),
    near: position && `${position.lat.toFixed(6)},${position.lng.toFixed(6)}`,
    q: q || null,
    area: areaParam(areas) || null,
  });
  // A function, so that the phone is searched only if the fallback is needed.
  const fallback = () => phoneLists(q, position, limit);
  const { near, mine, found } = await orOffline(crmBff(path), parseLists, fallback, { alsoBusy: true });
  // Matches lead in a search, neighbours otherwise. This order is what shows when there is no
  // position to sort by.
  const merged = appendNew([], q ? [...found, ...near, ...mine] : [...near, ...mine, ...found], ({ id }) => id);
  const now = clock.now();
  return (position ? merged.toSorted(nearestFirst) : merged).map((row) => fieldRowToNearby(row, now));
}

/** The clients of a first frame, before any position or answer. */
export function packRows(search: string, limit: number): NearbyClient[] | undefined {
  // Measured from the stored spot, since a first frame cannot wait for a fix. No rows become
  // undefined, because an empty array would pass for a loaded, empty list.
  const rows = getFieldPack() ? searchPack(search, lastSpot.get(), limit) : [];
  return rows.length > 0 ? rows.map((row) => fieldRowToNearby(row, clock.now())) : undefined;
}

/** The clients around the phone, the employee's own and the matches of the search. */
export function useNearbyClients({ search = '', brandId = null, limit = 80, areas }: NearbyOptions = {}) {
  const { id, enabled } = useFieldUser();
  const q = search.trim();
  // the same function at every render, or the query would call it each time
  const placeholderData = useCallback(
    (last?: NearbyClient[], of?: { readonly queryKey: readonly unknown[] }) =>
      (of?.queryKey[1] === id ? last : undefined) ?? packRows(q, limit),
    [id, q, limit],
  );
  // The placeholder compares the user at index 1 of this key, so `NEARBY_KEY` must stay one entry
  // long, or one user's rows could not be told from another's.
  return useQueryRead({
    queryKey: [...NEARBY_KEY, id, q, brandId, limit, areaParam(areas)],
    queryFn: () => fetchNearbyClients({ search: q, limit, areas }),
    enabled,
    staleTime: 30_000,
    refetchOnWindowFocus: false,
    placeholderData,
    meta: { persist: q === '' }, // a minute of typing would push everything else out of the stored cache
  });
}
