import { keepPreviousData } from '@tanstack/react-query';

import { type JsonRecord, membersOf, numberOf, textOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { toLatinDigits } from '@/core/format/bidi';
import type { Point } from '@/core/format/metresBetween';
import { withQuery } from '@/core/net/paths';

import { crmBff } from '../../base/crmBff';
import { itemsOf } from '../../base/itemsOf';
import { orOffline } from '../../base/requestErrors';
import { searchDirectory, strangerOf } from '../../clientbook/clientDirectory';
import { type PackHit, searchPack } from '../../clientbook/fieldPack';
import { nameKey } from '../../clientbook/searchFold';

const MOST_MATCHES = 12;
const STRONG_M = 5000;
const LEAST_DIGITS = 7;

function parseMatch(item: JsonRecord) {
  const { id, ...texts } = membersOf(item, textOf, [
    'id',
    'name',
    'arabic_name',
    'kind',
    'speciality',
    'province',
    'area',
    'list_status',
    'reason',
  ]);
  return id ? { id, ...texts, distance_m: numberOf(item['distance_m']), strong: item['strong'] === true } : null;
}
/** A client who may be the one that is being added. A strong match is taken to be. */
export type ClientMatch = Readonly<NonNullable<ReturnType<typeof parseMatch>>>;

export const isCheckable = (name: string): boolean => nameKey(name).length >= 2;

function phoneForCheck(text: string): string | null {
  const phone = toLatinDigits(text).replace(/[^\d+]/g, '');
  return phone.replaceAll('+', '').length >= LEAST_DIGITS ? phone : null;
}

const matchOf = (client: PackHit, key: string): ClientMatch => ({
  id: client.id,
  name: client.name,
  arabic_name: client.arabic_name,
  kind: client.kind ?? client.client_type,
  speciality: client.speciality,
  province: null,
  area: client.area ?? client.district_ar,
  list_status: client.list_status,
  reason: null,
  distance_m: client.distance_m,
  strong: (client.distance_m ?? Infinity) <= STRONG_M && nameKey(client.arabic_name || client.name) === key,
});

const offlineMatches = (name: string, near: Point | null): ClientMatch[] =>
  isCheckable(name) ? searchPack(name, near, MOST_MATCHES).map((hit) => matchOf(hit, nameKey(name))) : [];

function directoryMatches(name: string, near: Point | null): ClientMatch[] {
  if (!isCheckable(name)) return [];
  const exclude = offlineMatches(name, near).map(({ id }) => id);
  return searchDirectory(name, { near, limit: MOST_MATCHES, exclude }).map((hit) =>
    matchOf({ ...strangerOf(hit), distance_m: hit.distance_m }, nameKey(name)),
  );
}

interface Likeness {
  readonly name: string;
  readonly kind: string;
  readonly near: Point | null;
  /** As it was typed. */
  readonly phone: string;
}

const placeText = (near: Point | null, places: number) =>
  near && `${near.lat.toFixed(places)},${near.lng.toFixed(places)}`;

/** Without a network only the name counts. */
export function fetchMatches({
  name,
  kind,
  near,
  phone,
}: Likeness): Promise<{ items: ClientMatch[]; online: boolean }> {
  const q = name.trim();
  return orOffline<{ items: ClientMatch[]; online: boolean }>(
    crmBff(withQuery('/field/client-match', { q, kind, near: placeText(near, 6), phone: phoneForCheck(phone) })),
    (body) => ({ items: itemsOf(body, parseMatch), online: true }),
    () => ({ items: [...offlineMatches(q, near), ...directoryMatches(q, near)].slice(0, MOST_MATCHES), online: false }),
  );
}

export const MATCHES_KEY = ['field-client-match'] as const;

/** The matches of the name before stay on show, as `isPlaceholderData`: they must decide nothing. */
export const useClientMatches = (wanted: Likeness) =>
  useQueryRead(
    {
      queryKey: [
        ...MATCHES_KEY,
        wanted.name.trim(),
        wanted.kind,
        placeText(wanted.near, 3),
        phoneForCheck(wanted.phone),
      ],
      queryFn: () => fetchMatches(wanted),
      enabled: isCheckable(wanted.name),
      staleTime: ({ state }) => (state.data?.online ? 60_000 : 0),
      placeholderData: keepPreviousData,
      meta: { persist: false },
    },
    { isFromPhone: ({ online }) => !online },
  );
