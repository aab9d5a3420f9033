import { randomUUID } from 'node:crypto';

import {
  addItems,
  approveRequest,
  fileRequest,
  handOver,
  rejectRequest,
  saveAlertSettings,
} from '@/features/field/bonus/data/bonusWrites';

import type { State } from '../area';
import { type BonusRequest, itemIdOf, linesIn, linesOf, putRequest, requestsOf } from '../field/bonus/bonusRecords';
import { tablesOf } from '../hosted/tables';
import { idOf } from '../people';
import type { AreaWrites } from './sample';

const [BASIM, LAYLA, SARA] = [1000, 1001, 1003];
const BRAND = 'b-cardeva';
const ITEM = itemIdOf('CARD-5');

/** One of Sara's. */
function requestOf(state: State, status: string): BonusRequest {
  const [sample] = requestsOf(state).values();
  const own = { id: randomUUID(), brand_id: BRAND, requested_by: idOf(SARA), delivery_photos: [] };
  const request = { ...sample, client_name: 'Dijla', created_at: new Date(state.now()).toISOString(), ...own, status };
  putRequest(state, request);
  return request;
}
const photoOf = (name: string) => ({ uri: `file:///${name}` });
const uploaded = (name: string) => async () => ({ paths: [`${BRAND}/${idOf(SARA)}/${name}`], place: null });

/** The free goods that representatives ask for. */
export const bonusSamples: AreaWrites['samples'] = {
  'POST /rest/v1/bonus_requests': {
    who: SARA,
    make(n, state) {
      const words = [`Dijla ${n}`, `Furat ${n}`] as const;
      const about = { brand_id: BRAND, type: 'pharmacy', requested_by: idOf(SARA) } as const;
      const file = (client_name: string, name = 'shelf.jpg') =>
        fileRequest({ ...about, client_name }, [photoOf(name)], uploaded(name));
      const shown = async () => [...requestsOf(state).values()].map(({ client_name }) => client_name);
      const again = () => file(words[0], 'shelf-2.jpg');
      return { first: file(words[0]), corrected: file(words[1]), again, shown, words };
    },
  },
  'POST /rest/v1/bonus_request_items': {
    who: SARA,
    isOnce: true,
    make(_, state) {
      const { id } = requestOf(state, 'pending');
      const add = (requested_qty: number) => addItems(id, [{ item_id: ITEM, requested_qty }]);
      const shown = async () => linesIn(state, id).map(({ requested_qty }) => requested_qty);
      return { first: add(3), corrected: add(30), shown, words: [3, 30] };
    },
  },
  'PATCH /rest/v1/bonus_requests': {
    who: SARA,
    make(_, state) {
      const { id } = requestOf(state, 'approved');
      const deliver = (name: string) =>
        handOver('deliver', { requestId: id, employee: idOf(SARA) }, [photoOf(name)], uploaded(name));
      return {
        first: deliver('door.jpg'),
        corrected: deliver('shelf.jpg'),
        shown: async () =>
          [requestsOf(state).get(id)?.['delivery_photos']].flat().map((path) => String(path).split('/').at(-1)),
        words: ['door.jpg', 'shelf.jpg'],
      };
    },
  },
  'POST /rest/v1/rpc/bonus_approve_request': {
    who: LAYLA,
    colleague: BASIM,
    isOnce: true,
    make(_, state) {
      const { id } = requestOf(state, 'pending');
      const line = { id, request_id: id, item_id: ITEM, requested_qty: 30, approved_qty: null, received_qty: null };
      linesOf(state).set(id, line);
      const approve = (approved_qty: number) => approveRequest(id, [{ item_id: ITEM, approved_qty }]);
      const shown = async () => linesIn(state, id).map(({ approved_qty: qty }) => qty);
      return { first: approve(30), corrected: approve(20), shown, words: [30, 20] };
    },
  },
  'POST /rest/v1/rpc/bonus_reject_request': {
    who: LAYLA,
    colleague: BASIM,
    isOnce: true,
    make(_, state) {
      const { id } = requestOf(state, 'pending');
      const reject = (reason: string) => rejectRequest(id, reason);
      const shown = async () => [requestsOf(state).get(id)?.['rejection_reason']];
      return { first: reject('no stock'), corrected: reject('no right'), shown, words: ['no stock', 'no right'] };
    },
  },
  'POST /rest/v1/bonus_alert_settings': {
    who: LAYLA,
    make(_, state) {
      const table = tablesOf(state).get('bonus_alert_settings');
      if (table) table.rows = [];
      const limit = (maxRequestsPerMonth: number) =>
        saveAlertSettings(BRAND, { maxRequestsPerMonth, minDaysBetweenRequests: 0 });
      const shown = async () => table?.rows.map((row) => row['max_requests_per_month']) ?? [];
      return { first: limit(4), corrected: limit(5), shown, words: [4, 5] };
    },
  },
};
