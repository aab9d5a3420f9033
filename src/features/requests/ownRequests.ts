import { lastValue, parseEach } from '@/core/feature/lastValue';
import {
  dayOf,
  isRecord,
  type JsonRecord,
  listOf,
  moneyOf,
  numberOf,
  oneOf,
  recordOf,
  textOf,
  wordsOf,
} from '@/core/feature/parse';
import type { Money } from '@/core/format/money';
import type { BilingualName } from '@/core/format/names';
import type { VaultItem } from '@/core/storage/vaultItems';

import { ROUTE_REASONS } from './approvalDetail';
import { parseRouteStep, type RouteStep } from './approvalRows';
import { parseOwnerDetail } from './data/ownerDetail';

const STATUSES = ['pending_manager', 'pending_hr', 'approved', 'rejected', 'withdrawn'] as const;
export type RequestStatus = (typeof STATUSES)[number];

const flagOf = (value: unknown): boolean => value === true;

/** A brand whose name is there in at least one language. */
function brandNameOf(brand: unknown): BilingualName | null {
  const { name, arabic_name: arabic } = recordOf(brand);
  const words = { ar: textOf(arabic) ?? '', en: textOf(name) ?? '' };
  return words.ar || words.en ? words : null;
}

function photoOf(photo: unknown) {
  const { file_id, position } = recordOf(photo);
  const fileId = textOf(file_id);
  return fileId ? { file_id: fileId, position: numberOf(position) ?? 0 } : null;
}

function lineOf(line: unknown) {
  const { product_name: product, sku_code: sku, pieces } = recordOf(line);
  return { name: textOf(product) ?? textOf(sku) ?? '—', pieces: numberOf(pieces) };
}

function brandDayOffOf(value: unknown) {
  return isRecord(value) ? { reason: textOf(value['reason']), setBy: wordsOf(value['set_by']) } : null;
}

/** The facts of a request, whatever its type: those of other types are null or empty. Older answers have other names. */
export function normalise(raw: JsonRecord) {
  const { history, document, photos, route_reasons: reasons } = raw;
  return {
    owner: parseOwnerDetail({ history, document }),
    description: textOf(raw['description']),
    reason: textOf(raw['reason']),
    reject_reason: textOf(raw['reject_reason']),
    signed_copy_file_id: textOf(raw['signed_copy_file_id']),

    leave_type: textOf(raw['leave_type']),
    from: dayOf(raw['from'] ?? raw['from_date']),
    to: dayOf(raw['to'] ?? raw['to_date']),
    working_days: numberOf(raw['working_days'] ?? raw['days']),
    paid_days: numberOf(raw['paid_days']),
    unpaid_days: numberOf(raw['unpaid_days']),
    credit_days: numberOf(raw['credit_days']),
    special_reason: textOf(raw['special_reason']),
    long_reason: textOf(raw['long_reason']),
    brand_id: textOf(raw['brand_id']),
    medical_report_file_id: textOf(raw['medical_report_file_id']),
    signed_authorisation_required: flagOf(raw['signed_authorisation_required']),
    route_reasons: Array.isArray(reasons) ? listOf(reasons, (code) => oneOf(code, ROUTE_REASONS)) : null,
    photos_required: flagOf(raw['photos_required']),
    photos: listOf(photos, photoOf).toSorted((a, b) => a.position - b.position),
    photos_due: flagOf(raw['photos_due']),
    photos_missing: flagOf(raw['photos_missing']),
    brand_day_off: brandDayOffOf(raw['brand_day_off']),

    category: textOf(raw['category'] ?? raw['claim_type']),
    incurred_on: dayOf(raw['incurred_on']),
    receipt_file_ids: listOf(raw['receipt_file_ids'], textOf),

    kind: textOf(raw['kind'] ?? raw['hr_request_type']),
    body: textOf(raw['body']),
    addressed_to: textOf(raw['addressed_to']),
    letter_language: oneOf(raw['letter_language'], ['ar', 'en']),
    include_salary: typeof raw['include_salary'] === 'boolean' ? raw['include_salary'] : null,
    sku_id: textOf(raw['sku_id']),
    brand_name: brandNameOf(raw['brand']),
    item_name: textOf(raw['item_name']),
    current_bonus_pct: numberOf(raw['current_bonus_pct']),
    proposed_bonus_pct: numberOf(raw['proposed_bonus_pct']),
    applies_on: oneOf(raw['applies_on'], ['invoice', 'vendaro', 'mix']),
    starts_on: dayOf(raw['starts_on']),

    client_name: textOf(raw['client_name']),
    invoice_no: textOf(raw['invoice_no']),
    invoice_date: textOf(raw['invoice_date']),
    total_pieces: numberOf(raw['total_pieces']),
    lines: listOf(raw['lines'], lineOf),
    osi_step: oneOf(raw['step'], ['supervisor', 'country_manager']),
    team_step: oneOf(raw['step'], ['country_manager', 'owner']),
  };
}

export interface OwnRequestDetail extends ReturnType<typeof normalise> {
  /** Of a claim; other types have none. */
  readonly amount: Money | null;
}

/** One of the employee's own requests, as the server has it. */
export interface OwnRequestRow {
  readonly id: string;
  readonly type: string;
  readonly status: RequestStatus;
  /** Goes with a withdrawal: the server refuses one of anything newer. */
  readonly version: number;
  readonly submitted_at: string | null;
  readonly decided_at: string | null;
  readonly title: BilingualName | null;
  readonly route: readonly RouteStep[];
  readonly detail: OwnRequestDetail | null;
}

function parseOwnRequest({ version, data }: VaultItem): OwnRequestRow | null {
  const raw = recordOf(data);
  const { id, type, detail } = raw;
  const status = oneOf(raw['status'], STATUSES);
  if (typeof id !== 'string' || typeof type !== 'string' || !status) return null;
  const amount = type === 'reimbursement' ? moneyOf(recordOf(detail)['amount']) : null;
  return {
    id,
    type,
    status,
    version: numberOf(version) ?? numberOf(raw['version']) ?? 0,
    submitted_at: textOf(raw['submitted_at']),
    decided_at: textOf(raw['decided_at']),
    title: wordsOf(raw['title']),
    route: listOf(raw['route'], parseRouteStep),
    detail: isRecord(detail) ? { ...normalise(detail), amount } : null,
  };
}

/** Reads the vault's items; each is parsed once until it is written again. */
export const ownRequestsReader = () => lastValue(parseEach(parseOwnRequest));
export const parseOwnRequests = (items: readonly VaultItem[]): readonly OwnRequestRow[] => ownRequestsReader()(items);
