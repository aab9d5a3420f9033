/*
 * Groups the pending change requests by client and works out what each group has in common.
 * groupChanges collects the requests in a map, groupOf sorts those of one client and derives the
 * shared facts, and the groups are then sorted by their newest request. A request lands in either
 * pins or others. For a pin, wantedPlace reads the place asked for and pinDistanceM tells how far
 * it lies from the current one.
 */
import { numberOf, recordOf, textOf } from '@/core/feature/parse';
import { compareStamps } from '@/core/format/compareStamps';
import { metresBetween, type Point } from '@/core/format/metresBetween';

import { pointOf } from '../../base/distance';
import type { ClientChangeRequest } from '../../clientbook/clientChanges';
import { pointIn } from '../data/evidence';

export interface ClientChangeGroup {
  readonly clientId: string;
  readonly name: string | null;
  readonly kind: string | null;
  readonly speciality: string | null;
  readonly requesters: readonly string[];
  /**
   * Taken from the first request after sorting, and used to order the groups.
   */
  readonly newestAt: string;
  /** The client's pin now. */
  readonly current: Point | null;
  /** Those that only move or add a pin. Both lists are newest first. */
  readonly pins: readonly ClientChangeRequest[];
  readonly others: readonly ClientChangeRequest[];
}

type Changing = Pick<ClientChangeRequest, 'changes'>;

export const hasLocation = ({ changes }: Changing): boolean => Boolean(changes['location']);
/**
 * A request with both a location and a phone is not pure, so it belongs to the others.
 */
const isPureLocation = (request: Changing): boolean =>
  hasLocation(request) && Object.keys(request.changes).length === 1;

export function wantedPlace({ changes }: Changing) {
  const { new_clinic: isNew, label } = recordOf(changes['location']);
  return { point: pointIn(changes['location']), isNewClinic: isNew === true, label: textOf(label) };
}

function groupOf(clientId: string, requests: readonly ClientChangeRequest[]): ClientChangeGroup {
  // The finds below rely on this order: each takes its value from the newest request that has one.
  // toSorted leaves the caller's array as it was.
  const sorted = requests.toSorted((a, b) => compareStamps(b.created_at, a.created_at));
  const client = sorted.find((request) => request.client)?.client ?? {};
  // Each axis is looked up on its own, first in the client record and then in the old values from
  // newest to oldest. With a client record of only lat 33 and an older request whose old lng is
  // 44, the pin becomes 33, 44. The test is against null, so a 0 counts as found.
  const degrees = (axis: 'lat' | 'lng') =>
    [client, ...sorted.map(({ old }) => old)].map((record) => numberOf(record[axis])).find((value) => value !== null);
  return {
    clientId,
    name: sorted.find(({ client_name }) => client_name)?.client_name ?? null,
    kind: textOf(client['kind']),
    speciality: textOf(client['speciality']),
    requesters: [...new Set(sorted.flatMap(({ requester }) => requester || []))],
    newestAt: sorted[0]?.created_at ?? '',
    current: pointOf({ lat: degrees('lat'), lng: degrees('lng') }),
    pins: sorted.filter(isPureLocation),
    others: sorted.filter((request) => !isPureLocation(request)),
  };
}

/** What still waits, by client, the newest first. */
export function groupChanges(requests: readonly ClientChangeRequest[]): ClientChangeGroup[] {
  const byClient = new Map<string, ClientChangeRequest[]>();
  for (const request of requests) {
    if (request.status === 'pending')
      byClient.set(request.client_id, [...(byClient.get(request.client_id) ?? []), request]);
  }
  return [...byClient].map(([id, own]) => groupOf(id, own)).toSorted((a, b) => compareStamps(b.newestAt, a.newestAt));
}

export function pinDistanceM(request: ClientChangeRequest, current: Point | null): number | null {
  const { point } = wantedPlace(request);
  // The request's own moved_m wins, even when it is 0, and 7.6 is shown as 8. Otherwise the
  // distance is measured, which needs both points; if one is absent the result is null.
  const moved = request.moved_m ?? (point && current && metresBetween(current, point));
  return moved === null ? null : Math.round(moved);
}
