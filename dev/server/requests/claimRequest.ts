import {
  CLAIM_EXPLANATION_MAX,
  DETAIL_MAX,
  OWNER_THRESHOLD,
  RECEIPTS_MAX,
} from '../../../src/features/requests/data/limits';
import type { Change, ChangeResult, Json, State } from '../area';
import { clientOf } from '../company/clients';
import { type FieldError, refuse, refuseFields } from '../http/refuse';
import type { Person, Words } from '../people';
import { dayAt } from '../sampleTime';
import { receiptFault } from './receipts';
import { ownView, submit } from './request';

const CATEGORIES: Readonly<Record<string, Words>> = {
  travel: { ar: 'كشف سفر', en: 'Travel claim' },
  client_gift: { ar: 'هدايا للزبائن', en: 'Gifts to clients' },
  marketing: { ar: 'كشف تسويق', en: 'Marketing claim' },
};
/** Nobody gets more back at once, in dinars. */
const LIMIT = 5_000_000;
const DAY = /^\d{4}-\d{2}-\d{2}$/;

const recordOf = (value: unknown): Json => (typeof value === 'object' && value !== null ? (value as Json) : {});
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

function faultsIn(payload: Json, dinars: number, caller: Person, state: State): readonly FieldError[] {
  const { category, incurred_on: day, description, brand_id: brand } = payload;
  const details = recordOf(payload['details']);
  const receipts = receiptFault(payload['receipt_file_ids'], RECEIPTS_MAX, caller, state);
  const when = (field: string, code: string, isWrong: boolean) => (isWrong ? [{ field, code }] : []);
  return [
    ...when('category', category ? 'invalid' : 'required', !(textOf(category) in CATEGORIES)),
    ...when('brand', 'invalid', Boolean(brand) && !caller.brands.some(({ id }) => id === brand)),
    ...Object.entries(details).flatMap(([key, text]) => when(key, 'too_long', textOf(text).length > DETAIL_MAX)),
    ...when('client_id', 'not_found', category === 'client_gift' && !clientOf(state, textOf(details['client_id']))),
    ...when('amount', 'invalid', !(Number.isInteger(dinars) && dinars > 0)),
    ...when('date', 'invalid', !DAY.test(textOf(day)) || textOf(day) > dayAt(state)),
    ...when('explanation', 'too_long', textOf(description).length > CLAIM_EXPLANATION_MAX),
    ...when('receipts', receipts ?? '', receipts !== null),
  ];
}

export function createClaim({ payload }: Change, caller: Person, state: State): ChangeResult {
  const { amount, currency } = recordOf(payload['amount']);
  const dinars = currency === 'IQD' ? Number(amount) : 0;
  const faults = faultsIn(payload, dinars, caller, state);
  if (faults.length > 0) refuseFields(faults);
  if (dinars > LIMIT) {
    const fields = [{ field: 'category', code: 'policy' }];
    refuse(422, 'validation_failed', { fields, amount: dinars, limit: LIMIT });
  }
  const request = submit(state, caller, {
    type: 'reimbursement',
    title: CATEGORIES[textOf(payload['category'])],
    detail: payload,
    steps: dinars >= OWNER_THRESHOLD ? ['manager', 'owner'] : ['manager'],
  });
  const { id, version, status } = request;
  return { id, version, status, data: ownView(state, request) };
}
