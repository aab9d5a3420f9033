import { randomUUID } from 'node:crypto';

import { trimmedOf } from '../../../../src/core/feature/parse';
import { DAY_MS } from '../../../../src/core/format/days';
import { type Json, type State, perState } from '../../area';
import { by } from '../../company/by';
import { nowOf, startOf } from '../../company/calendar';
import { areasOf, listOf } from '../../company/clients';
import { AREAS, PROVINCES, type Province, type Quarter } from '../../company/places';
import { once } from '../../http/once';
import { refuse } from '../../http/refuse';
import { type Person, idOf, personOf } from '../../people';
import { fieldRoute } from '../fieldRoute';
import { tellManager } from './changeRequests';
import { changeClient, decidesFor, invalid, isLeader, knownClient, shownName, squeezed, textIn } from './listing';
import { clientWrite } from './profile';

interface AreaRequest {
  readonly id: string;
  readonly province: Province;
  readonly name: string;
  readonly client_id: string | null;
  readonly requester_id: string;
  readonly status: 'pending' | 'approved' | 'merged' | 'rejected';
  readonly created_at: string;
}

export const requestsOf = perState((state) => {
  const created_at = new Date(startOf(state) - DAY_MS).toISOString();
  const id = 'ar-1003-1';
  return new Map<string, AreaRequest>([
    [
      id,
      {
        id,
        province: 'BG',
        name: 'حي الجامعة',
        client_id: null,
        requester_id: idOf(1003),
        status: 'pending',
        created_at,
      },
    ],
  ]);
});

const areaView = ({ id, name, province }: Quarter) => ({ id, ...name, province });
const areaIn = (state: State, { area_id: id }: Json): Quarter => areasOf(state).get(Number(id)) ?? invalid('area_id');
const place = (state: State, client: string, { id, province }: Quarter) =>
  changeClient(state, client, { area_id: id, province_code: province });

const listed = (state: State, keep: (request: AreaRequest) => boolean) =>
  [...requestsOf(state).values()]
    .filter(keep)
    .toReversed()
    .map((request) =>
      Object.assign(
        {
          requester: personOf(state, request.requester_id).name.ar,
          client_name: request.client_id && shownName(knownClient(state, request.client_id)),
        },
        request,
      ),
    );

function homeProvince(state: State, { id }: Person): Province | null {
  const provinces = [...by(listOf(state, id), ({ province_code }) => province_code)];
  return provinces.toSorted((a, b) => b[1].length - a[1].length)[0]?.[0] ?? null;
}

export function askArea(state: State, person: Person, body: Json): { id?: string; existing?: Json } {
  const name = textIn(body, 'name', 2, 60);
  const province =
    (Object.keys(PROVINCES) as Province[]).find((code) => code === body['province']) ?? invalid('province');
  const client_id = body['client_id'] ? knownClient(state, body['client_id']).id : null;
  const existing = [...areasOf(state).values()].find(
    (area) =>
      area.province === province && [area.name.ar, area.name.en].some((known) => squeezed(known) === squeezed(name)),
  );
  if (existing) return { existing: areaView(existing) };
  const id = randomUUID();
  requestsOf(state).set(id, {
    id,
    province,
    name,
    client_id,
    requester_id: person.id,
    status: 'pending',
    created_at: nowOf(state),
  });
  tellManager(state, person, `area_request:${id}`);
  return { id };
}

function addArea(state: State, { province, name }: AreaRequest, { ar, en }: Json): Quarter {
  // nobody has said where it lies
  const { lat, lng } = AREAS.find((area) => area.province === province) as Quarter;
  const words = { ar: trimmedOf(ar) ?? name, en: trimmedOf(en) ?? name };
  const area = { id: Math.max(...areasOf(state).keys()) + 1, name: words, province, lat, lng };
  areasOf(state).set(area.id, area);
  return area;
}

function decide(state: State, person: Person, id: string, body: Json): void {
  const request = requestsOf(state).get(id) ?? refuse(404, 'not_found');
  if (!decidesFor(state, person, request.requester_id)) refuse(403, 'forbidden');
  if (request.status !== 'pending') refuse(409, 'already_decided');
  const { decision } = body;
  if (decision === 'reject') return void requestsOf(state).set(id, { ...request, status: 'rejected' });
  if (decision !== 'approve' && decision !== 'merge') invalid('decision');
  const area = decision === 'merge' ? areaIn(state, body) : addArea(state, request, body);
  if (request.client_id) place(state, request.client_id, area);
  requestsOf(state).set(id, { ...request, status: decision === 'merge' ? 'merged' : 'approved' });
}

export const areaRoutes = [
  fieldRoute('GET', '/field/areas', ({ state, caller: { person } }) => ({
    body: {
      home_province: homeProvince(state, person),
      provinces: Object.keys(PROVINCES),
      areas: [...areasOf(state).values()].map(areaView),
      my_requests: listed(state, ({ requester_id }) => requester_id === person.id),
    },
  })),
  clientWrite('area', (state, _, client, body) => place(state, client.id, areaIn(state, body))),
  fieldRoute('GET', '/field/area-requests', ({ state, caller: { person } }) => {
    if (!isLeader(state, person)) refuse(403, 'forbidden');
    const items = listed(
      state,
      ({ status, requester_id }) => status === 'pending' && decidesFor(state, person, requester_id),
    );
    return { body: { items } };
  }),
  fieldRoute('POST', '/field/area-requests', ({ state, body, caller: { person } }) => ({
    body: once(state, person, body['client_uuid'], () => askArea(state, person, body)),
  })),
  fieldRoute('POST', '/field/area-requests/:id/decide', ({ state, body, caller }, { id }) => {
    decide(state, caller.person, id, body);
    return { body: {} };
  }),
];
