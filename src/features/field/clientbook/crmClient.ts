import { type JsonRecord, listOf, membersOf, numberOf, recordOf, recordsOf, textOf } from '@/core/feature/parse';

import { DEFAULT_GEOFENCE_M } from '../base/distance';
import { type ClientFile, parseClientFile } from './clientFile';
import { type PackClient, toPackClient } from './packClient';

/** One of the employee's own completed visits. */
export interface RecentVisit {
  readonly id: string;
  readonly started_at: string;
  readonly ended_at: string | null;
  readonly flags: readonly string[];
  readonly products_discussed: readonly string[];
  readonly doctor_reaction: number | null;
  readonly notes: string | null;
}

type Copied = 'id' | 'name' | 'arabic_name' | 'client_type' | 'speciality' | 'phone' | 'lat' | 'lng';
type Placed = 'province_code' | 'area_id' | 'area_ar' | 'area_en';

/** What a row of a list and a client's page both know. */
export interface ClientBasics extends Pick<PackClient, Copied | Placed | 'list_status' | 'first_visit'> {
  /** The class letter. */
  readonly client_tag: string | null;
  readonly geofence_radius_m: number;
  readonly location_verified: boolean;
}

export interface CrmClient extends ClientBasics, Pick<PackClient, 'address' | 'clinics'> {
  readonly area_name: string | null;
  /** Who decides on a client that waits. */
  readonly approver_name: string | null;
  readonly recent_visits: readonly RecentVisit[];
  readonly file: ClientFile | null;
  /** It comes from the phone. */
  readonly offline: boolean;
  /** What the server's last card held, beside a record of the phone. */
  readonly answered?: Pick<CrmClient, 'file' | 'recent_visits'> & { readonly at: string };
}

export const basicsOf = (client: PackClient): ClientBasics => ({
  id: client.id,
  name: client.name,
  arabic_name: client.arabic_name,
  client_type: client.client_type,
  speciality: client.speciality,
  phone: client.phone,
  lat: client.lat,
  lng: client.lng,
  province_code: client.province_code,
  area_id: client.area_id,
  area_ar: client.area_ar,
  area_en: client.area_en,
  list_status: client.list_status,
  first_visit: client.first_visit,
  client_tag: client.class,
  geofence_radius_m: client.geofence_radius_m ?? DEFAULT_GEOFENCE_M,
  location_verified: client.location_status === 'verified',
});

function recentVisitOf(visit: JsonRecord): RecentVisit | null {
  const { id, started_at, ...texts } = membersOf(visit, textOf, ['id', 'started_at', 'ended_at', 'notes']);
  const lists = membersOf(visit, (list) => listOf(list, textOf), ['flags', 'products_discussed']);
  return id && started_at
    ? { id, started_at, ...texts, ...lists, doctor_reaction: numberOf(visit['doctor_reaction']) }
    : null;
}

/** The server's card, or the phone's record, which has the same members and no file. */
export function cardToClient(body: unknown, { offline = false } = {}): CrmClient {
  const card = recordOf(body);
  const id = textOf(card['id']);
  if (!id) throw new Error('client_card_unreadable');
  const client = toPackClient({ ...card, id });
  return {
    ...basicsOf(client),
    address: client.address,
    clinics: client.clinics,
    area_name: client.district_ar ?? client.district_en,
    approver_name: textOf(card['approver_name']),
    recent_visits: recordsOf(card['visits'], recentVisitOf),
    file: parseClientFile(card),
    offline,
  };
}
