import {
  type JsonRecord,
  listOf,
  membersOf,
  numberOf,
  numberOrZero,
  recordOf,
  recordsOf,
  textOf,
  textOrEmpty,
} from '@/core/feature/parse';

/** In the order in which a request goes through them; a rejected one ends there. */
export const BONUS_STATUSES = ['pending', 'approved', 'delivered', 'received', 'rejected'] as const;
export type BonusStatus = (typeof BONUS_STATUSES)[number];
export type BonusType = 'pharmacy' | 'compensation' | 'event' | 'gifts';

interface Named {
  readonly name: string | null;
  readonly arabic_name: string | null;
}

const namesOf = (row: JsonRecord): Named => membersOf(row, textOf, ['name', 'arabic_name']);
const photosOf = (value: unknown): readonly string[] => listOf(value, textOf);

function lineOf(row: JsonRecord) {
  const itemId = textOf(row['item_id']);
  if (!itemId) return null;
  const item = recordOf(row['item']);
  return {
    item_id: itemId,
    requested_qty: numberOf(row['requested_qty']) ?? 0,
    ...membersOf(row, numberOf, ['approved_qty', 'received_qty']),
    item: { ...namesOf(item), sku_code: textOf(item['sku_code']) },
  };
}
export type BonusRequestItem = NonNullable<ReturnType<typeof lineOf>>;

function requestOf(row: JsonRecord) {
  const { id, created_at: createdAt } = membersOf(row, textOf, ['id', 'created_at']);
  if (!id || !createdAt) return null;
  const brand = recordOf(row['brand']);
  return {
    id,
    created_at: createdAt,
    /** Of `BonusType` and `BonusStatus`, or a word of a newer server. */
    ...membersOf(row, textOrEmpty, ['type', 'status', 'brand_id', 'requested_by']),
    ...membersOf(row, textOf, ['client_name', 'client_phone', 'notes', 'rejection_reason']),
    ...membersOf(row, textOf, ['approved_at', 'delivered_at', 'received_at']),
    ...membersOf(row, numberOf, ['request_lat', 'request_lng', 'delivery_lat', 'delivery_lng']),
    ...membersOf(row, photosOf, ['request_photos', 'delivery_photos', 'receive_photos']),
    brand: textOf(brand['id']) ? namesOf(brand) : null,
    items: recordsOf(row['items'], lineOf),
  };
}
export type BonusRequest = NonNullable<ReturnType<typeof requestOf>>;

function itemOf(row: JsonRecord) {
  const id = textOf(row['id']);
  return id ? { id, ...namesOf(row), sku_code: textOf(row['sku_code']) } : null;
}
export type BonusItem = NonNullable<ReturnType<typeof itemOf>>;

const FIGURES = ['total_entered', 'total_allocated', 'total_distributed', 'available'] as const;

/** What is left of an item: in the store, or with a representative. Each has one of the two middle figures. */
function balanceOf(row: JsonRecord) {
  const id = textOf(row['item_id']);
  if (!id) return null;
  return {
    item_id: id,
    name: textOf(row['item_name']),
    arabic_name: textOf(row['arabic_name']) ?? textOf(row['item_arabic_name']),
    ...membersOf(row, numberOrZero, FIGURES),
  };
}
export type BalanceRow = NonNullable<ReturnType<typeof balanceOf>>;

function limitsOf(row: JsonRecord) {
  const limits = membersOf(row, numberOf, ['max_requests_per_month', 'min_days_between_requests']);
  return limits.max_requests_per_month === null ? null : limits;
}

/** The rows of an answer; null when it is no list. */
const listRead =
  <Entry>(read: (row: JsonRecord) => Entry | null) =>
  (body: unknown): readonly Entry[] | null =>
    Array.isArray(body) ? recordsOf(body, read) : null;

export const parseRequests = listRead(requestOf);
export const parseItems = listRead(itemOf);
export const parseBalance = listRead(balanceOf);
export const parseStatusRows = listRead((row) => ({ status: textOf(row['status']) }));
export const parseRequest = (body: unknown): BonusRequest | null => parseRequests(body)?.[0] ?? null;
/** A brand without limits is no fault, so it has a record too. */
export const parseAlertSettings = (body: unknown) =>
  Array.isArray(body) ? { limits: recordsOf(body, limitsOf)[0] ?? null } : null;
