/*
 * Finds the pharmacies that may be linked to a client, and describes the write that sets or clears
 * such a link. The search asks the server, and after a network error the directory on the phone,
 * which gives the same row type with less in it. The write names the query keys that are out of
 * date after it, so that the profile and the candidates are read again.
 */
import type { Failure } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { type JsonRecord, membersOf, numberOf, textOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';
import type { Point } from '@/core/format/metresBetween';
import { withQuery } from '@/core/net/paths';
import { location } from '@/platform/location/location';

import { clientApi, crmBff } from '../base/crmBff';
import { pointOf } from '../base/distance';
import { invalidate } from '../base/invalidate';
import { itemsOf } from '../base/itemsOf';
import { isNetworkError } from '../base/requestErrors';
import { directoryPackClient, directoryReady, searchDirectory } from './clientDirectory';
import { profileKey } from './clientKeys';
import { packClient } from './fieldPack';

export interface PharmacyCandidate {
  readonly client_id: string;
  readonly name: string;
  readonly area: string | null;
  readonly distance_m: number | null;
  readonly linked: boolean;
  /** What it ordered in three months. */
  readonly value_3m: number | null;
}

/**
 * The searched text is appended to this for each query, so the short form covers all searches of
 * one client.
 */
const candidatesKey = (clientId: string) => ['field-pharmacy-candidates', clientId];

/**
 * An item without an id is no candidate, as there would be nothing to link; one without a name is
 * kept with an empty one.
 */
function candidateOf(item: JsonRecord): PharmacyCandidate | null {
  const { client_id, name, area } = membersOf(item, textOf, ['client_id', 'name', 'area']);
  const figures = membersOf(item, numberOf, ['distance_m', 'value_3m']);
  return client_id ? { client_id, name: name ?? '', area, ...figures, linked: item['linked'] === true } : null;
}

/**
 * Settles for the last known position and waits for no new fix. It can reject, which the caller
 * turns into null.
 */
async function phonePlace(): Promise<Point | null> {
  const position = (await location.permission()).granted ? await location.lastKnown() : null;
  return position && { lat: position.coords.latitude, lng: position.coords.longitude };
}

async function offlineCandidates(clientId: string, text: string): Promise<PharmacyCandidate[]> {
  // The client's own pin comes first, and the phone's place only without one. The empty object
  // lets a client that neither source knows fall through to the phone.
  const near =
    pointOf(packClient(clientId) ?? directoryPackClient(clientId) ?? {}) ?? (await phonePlace().catch(() => null));
  // The client itself is left out, as it may be a pharmacy too. `linked` is false on every row
  // here, so offline it does not tell whether a link exists.
  return searchDirectory(text, { near, kind: 'pharmacy', radiusM: 5000, limit: 20, exclude: [clientId] }).map(
    ({ id, name, arabic_name, area, distance_m }) => ({
      client_id: id,
      name: arabic_name ?? name,
      area,
      distance_m,
      linked: false,
      value_3m: null,
    }),
  );
}

const hasOfflinePharmacies = directoryReady;

/**
 * Both handlers belong to one `then`, so an error thrown while reading the answer is not mistaken
 * for a failed request.
 */
export const fetchPharmacyCandidates = async (clientId: string, q: string): Promise<PharmacyCandidate[]> =>
  crmBff(withQuery(clientApi(clientId, 'pharmacy-candidates'), { q })).then(
    (body) => itemsOf(body, candidateOf),
    (error: unknown) => {
      // A refusal by the server goes on to the caller; the phone answers only when the network
      // failed and the directory is ready.
      if (isNetworkError(error) && hasOfflinePharmacies()) return offlineCandidates(clientId, q);
      throw error;
    },
  );

export const usePharmacyCandidates = (clientId: string, text: string, enabled: boolean) =>
  useQueryRead({
    queryKey: [...candidatesKey(clientId), text.trim()],
    queryFn: () => fetchPharmacyCandidates(clientId, text.trim()),
    enabled,
    staleTime: 20_000,
    meta: { persist: false },
  });

/** The client has three pharmacies already. */
export const isMaxLinks = ({ status, details }: Failure): boolean => status === 409 && details['state'] === 'max_3';

/**
 * Sends the wanted state and not a flip, so sending it twice ends the same as once.
 */
export const toggleLink = (clientId: string, pharmacyId: string, on: boolean): OnlineWrite => ({
  method: 'POST',
  path: clientApi(clientId, 'links'),
  body: { pharmacy_id: pharmacyId, on },
  repeat: 'harmless',
  after: () => invalidate(profileKey(clientId), candidatesKey(clientId)),
});
