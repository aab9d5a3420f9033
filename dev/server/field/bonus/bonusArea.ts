import { recordOf, trimmedOf } from '../../../../src/core/feature/parse';
import type { Area, Json, State } from '../../area';
import { PRODUCTS } from '../../company/products';
import { holds } from '../../events/events';
import { bucketsOf } from '../../hosted/storage';
import { type Row, tablesOf } from '../../hosted/tables';
import { refuse } from '../../http/refuse';
import { notify } from '../../inbox/notify';
import { BRANDS, type Person } from '../../people';
import { enteredOf, provinceBalance, stockBalance } from './balances';
import {
  type BonusLine,
  type BonusRequest,
  decide,
  itemIdOf,
  linesOf,
  mayHandOver,
  putRequest,
  requestsOf,
  seesRequestsOf,
} from './bonusRecords';
import { addSampleRequests } from './sampleRequests';

const STEP_FIELDS = [
  'delivered_at',
  'delivery_photos',
  'delivery_lat',
  'delivery_lng',
  'received_at',
  'receive_photos',
];

function addTables(state: State): void {
  const requestOf = (line: Row) => requestsOf(state).get(String(line['request_id']));
  tablesOf(state)
    .set('brands', { rows: BRANDS.map(({ id, name }) => ({ id, name: name.en, arabic_name: name.ar })) })
    .set('bonus_items', {
      rows: PRODUCTS.map(({ sku, brand, name }) => ({
        id: itemIdOf(sku),
        brand_id: brand,
        name: name.en,
        arabic_name: name.ar,
        sku_code: sku,
        is_active: true,
      })),
    })
    .set('bonus_requests', {
      get rows() {
        return [...requestsOf(state).values()];
      },
      shows: (row, person) => seesRequestsOf(state, person, String(row['requested_by'])),
      mayWrite: (row, person) => mayHandOver(person, row),
      writable: ['status', ...STEP_FIELDS],
      defaults: () => ({ status: 'pending' }),
      relations: { brands: { from: 'brand_id' }, bonus_request_items: { to: 'request_id' } },
      save(row, before, person) {
        if (!row || (!before && (row['requested_by'] !== person.id || !holds(person, 'bonus.edit'))))
          refuse(403, 'forbidden');
        putRequest(state, row as BonusRequest);
      },
    })
    .set('bonus_request_items', {
      get rows() {
        return [...linesOf(state).values()];
      },
      shows: (line, person) => seesRequestsOf(state, person, requestOf(line)?.requested_by ?? ''),
      // what was decided stays as it was decided
      mayWrite: (line, person) => requestOf(line)?.requested_by === person.id && requestOf(line)?.status === 'pending',
      defaults: () => ({ approved_qty: null, received_qty: null }),
      relations: { bonus_items: { from: 'item_id' } },
      save: (line) => void (line && linesOf(state).set(String(line['id']), line as BonusLine)),
    })
    .set('bonus_alert_settings', {
      rows: [],
      shows: (_, person) => holds(person, 'bonus.view'),
      mayWrite: (_, person) => holds(person, 'bonus.approve'),
      unique: ['brand_id'],
    });
}

/** A photo is seen with the requests that name it. */
function addBucket(state: State): void {
  const isOwn = (path: string, { id }: Person) => path.split('/')[1] === id;
  const names = (request: BonusRequest, path: string) =>
    ['request_photos', 'delivery_photos', 'receive_photos'].some((list) => [request[list]].flat().includes(path));
  bucketsOf(state).set('bonus-photos', {
    mayWrite: isOwn,
    shows: (path, person) =>
      isOwn(path, person) ||
      [...requestsOf(state).values()].some(
        (request) => names(request, path) && seesRequestsOf(state, person, request.requested_by),
      ),
  });
}

function pendingRequest(state: State, person: Person, id: unknown): BonusRequest {
  if (!holds(person, 'bonus.approve')) refuse(403, 'forbidden');
  const request = requestsOf(state).get(String(id)) ?? refuse(404, 'not_found');
  return request.status === 'pending' ? request : refuse(409, 'not_pending');
}

function tellFiler(state: State, { requested_by, client_name }: BonusRequest, ar: string, en: string): void {
  const title = { ar: `${ar}: ${client_name}`, en: `${en}: ${client_name}` };
  notify(state, requested_by, { kind: 'bonus-request', category: 'field', params: { title } });
}

/** Free goods that representatives ask for. */
export const bonusArea: Area = {
  name: 'field',
  assumed: { fields: ['/rest/v1/rpc/bonus_approve_request'] },
  rpcs: {
    bonus_approve_request(args, person, state) {
      const request = pendingRequest(state, person, args['p_request_id']);
      const items = Array.isArray(args['p_approved_items']) ? args['p_approved_items'].map(recordOf) : [];
      const approved = new Map(items.map((item: Json) => [item['item_id'], item['approved_qty']]));
      decide(state, request, { status: 'approved' }, approved);
      tellFiler(state, request, 'انقبل طلب البونص', 'Bonus request approved');
    },
    bonus_reject_request(args, person, state) {
      const request = pendingRequest(state, person, args['p_request_id']);
      decide(state, request, { status: 'rejected', rejection_reason: trimmedOf(args['p_reason']) });
      tellFiler(state, request, 'انرفض طلب البونص', 'Bonus request rejected');
    },
  },
  readingRpcs: {
    bonus_stock_balance: ({ p_brand_id }, person, state) =>
      holds(person, 'bonus.stock.view') ? stockBalance(state, p_brand_id) : refuse(403, 'forbidden'),
    bonus_province_balance: ({ p_brand_id, p_rep_id }, person, state) =>
      seesRequestsOf(state, person, String(p_rep_id))
        ? provinceBalance(state, p_brand_id, p_rep_id)
        : refuse(403, 'forbidden'),
  },
  seed(state) {
    addSampleRequests(state);
    enteredOf(state);
    addTables(state);
    addBucket(state);
  },
};
