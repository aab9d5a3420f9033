/*
 * Lets the owner correct one fact of a client or merge two clients into one. Both writes test for
 * the owner before touching anything and change the record through changeClient; the GET route
 * only tells a caller whether that test would pass.
 */
import { trimmedOf } from '../../../../src/core/feature/parse';
import type { Json, State } from '../../area';
import { areasOf } from '../../company/clients';
import type { Client } from '../../company/records';
import { putVisit, visitsOf } from '../../company/visits';
import { refuse } from '../../http/refuse';
import { isOwner } from '../../people';
import { fieldRoute } from '../fieldRoute';
import { changeClient, invalid, knownClient, pinOf, textIn } from './listing';

const KINDS = ['doctor', 'pharmacy', 'beauty_center', 'store', 'other'] as const;

/**
 * The first key found counts, in the order kind, name, area_id; the rest of the fix is ignored.
 * With none of them, a location is required.
 */
function factsOf(state: State, fix: Json): Partial<Client> {
  if ('kind' in fix) return { kind: KINDS.find((kind) => kind === fix['kind']) ?? invalid('kind') };
  if ('name' in fix) return { name: textIn(fix, 'name', 1, 200), arabic_name: trimmedOf(fix['arabic_name']) };
  if ('area_id' in fix) {
    // Area and province are written together so that they cannot disagree.
    const area = areasOf(state).get(Number(fix['area_id'])) ?? invalid('area_id');
    return { area_id: area.id, province_code: area.province };
  }
  return { ...(pinOf(fix['location'] ?? {}) ?? invalid('fix')), location_status: 'verified' };
}

/** The one with more visits stays. */
function merge(state: State, client: Client, other: Client) {
  if (client === other) invalid('other_id');
  const visitsAt = ({ id }: Client) => visitsOf(state, { client: id });
  // The comparison is strict, so a tie keeps the client named in the path. With 2 visits there and
  // 5 at the other, the other stays and visits_moved is 2.
  const [keep, gone] = visitsAt(other).length > visitsAt(client).length ? [other, client] : [client, other];
  const moved = visitsAt(gone);
  for (const visit of moved) putVisit(state, { ...visit, client_id: keep.id });
  changeClient(state, gone.id, { merged_into: keep.id });
  return { keep: keep.id, visits_moved: moved.length };
}

export const ownerToolRoutes = [
  fieldRoute('GET', '/field/fix-tools', ({ caller }) => ({ body: { allowed: isOwner(caller.person) } })),
  fieldRoute('POST', '/field/clients/:id/owner-fix', ({ state, body: { fix }, caller }, { id }) => {
    if (!isOwner(caller.person)) refuse(403, 'forbidden');
    changeClient(state, id, factsOf(state, typeof fix === 'object' && fix ? (fix as Json) : invalid('fix')));
    return { body: {} };
  }),
  fieldRoute('POST', '/field/clients/:id/owner-merge', ({ state, body, caller }, { id }) => {
    if (!isOwner(caller.person)) refuse(403, 'forbidden');
    return { body: merge(state, knownClient(state, id), knownClient(state, body['other_id'])) };
  }),
];
