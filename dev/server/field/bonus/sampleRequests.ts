import type { State } from '../../area';
import { listOf } from '../../company/clients';
import { productsOf } from '../../company/products';
import { samplePhoto } from '../../core/samplePhoto';
import { objectsOf } from '../../hosted/storage';
import { type Person, isFieldStaff } from '../../people';
import { dayAt, isoAt } from '../../sampleTime';
import { hasCrm } from '../fieldRoute';
import { type BonusRequest, itemIdOf, linesOf, requestsOf } from './bonusRecords';

/** What every representative has asked for: how many days ago, and how far it has come. */
const PLAN = [
  [1, 'pending', 'pharmacy'],
  [4, 'approved', 'pharmacy'],
  [9, 'delivered', 'event'],
  [16, 'received', 'pharmacy'],
  [23, 'rejected', 'gifts'],
  [30, 'received', 'compensation'],
] as const;
const STEPS = ['approved', 'delivered', 'received'] as const;

const makesRequests = (person: Person) =>
  isFieldStaff(person) && hasCrm(person) && person.role.endsWith('_rep') && !person.blocked;

function addPhoto(state: State, request: Pick<BonusRequest, 'brand_id' | 'requested_by'>, name: string): string[] {
  const path = `${request.brand_id}/${request.requested_by}/${name}.jpg`;
  objectsOf(state).set(`bonus-photos/${path}`, { bytes: samplePhoto(name.length), mime: 'image/png' });
  return [path];
}

function addRequests(state: State, person: Person): void {
  const pharmacies = listOf(state, person.id).filter(({ kind }) => kind === 'pharmacy');
  const [first] = person.brands;
  if (!first) return;
  PLAN.forEach(([days, status, type], at) => {
    const client = pharmacies[at % pharmacies.length];
    if (!client || dayAt(state, -days) < person.startedOn) return;
    const brand = person.brands[at % person.brands.length] ?? first;
    const id = `bonus-${person.no}-${at + 1}`;
    const reached = STEPS.indexOf(status as (typeof STEPS)[number]);
    const owner = { brand_id: brand.id, requested_by: person.id };
    // each step half a day after the one before; none lies in the future
    const steps = STEPS.map((step, n) => (n <= reached ? isoAt(state, -days, `${12 + 2 * n}:15`) : null));
    requestsOf(state).set(id, {
      id,
      ...owner,
      created_at: isoAt(state, -days, '10:40'),
      type,
      status,
      client_name: client.arabic_name ?? client.name,
      client_phone: client.phone,
      notes: at === 0 ? 'طلبية أكبر من المعتاد' : null,
      request_lat: client.lat,
      request_lng: client.lng,
      request_photos: at === 0 ? addPhoto(state, owner, `${id}-shelf`) : [],
      rejection_reason: status === 'rejected' ? 'الزبون أخذ حصته هذا الشهر' : null,
      approved_at: steps[0],
      delivered_at: steps[1],
      received_at: steps[2],
      delivery_photos: reached >= 1 ? addPhoto(state, owner, `${id}-delivered`) : [],
      delivery_lat: reached >= 1 ? client.lat : null,
      delivery_lng: reached >= 1 ? client.lng : null,
      receive_photos: reached >= 2 ? addPhoto(state, owner, `${id}-received`) : [],
    });
    productsOf([brand])
      .slice(at % 2, (at % 2) + 2)
      .forEach(({ sku }, n) => {
        const requested_qty = 3 + at + 2 * n;
        linesOf(state).set(`${id}-${sku}`, {
          id: `${id}-${sku}`,
          request_id: id,
          item_id: itemIdOf(sku),
          requested_qty,
          approved_qty: reached >= 0 ? requested_qty : null,
          received_qty: reached >= 2 ? requested_qty : null,
        });
      });
  });
}

export function addSampleRequests(state: State): void {
  for (const person of state.people.values()) if (makesRequests(person)) addRequests(state, person);
}
