import { lastValue, parseEach } from '@/core/feature/lastValue';
import {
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
import type { BilingualName } from '@/core/format/names';
import type { VaultItem } from '@/core/storage/vaultItems';

import { parseRouteStep, type RouteStep } from './approvalRows';
import { normaliseDetail } from './requestDetail';

const STATUSES = ['pending_manager', 'pending_hr', 'approved', 'rejected', 'withdrawn'] as const;
type RequestStatus = (typeof STATUSES)[number];

/** A product of an invoice. Its sender sees all that he has sent, also one without a name. */
function lineOf(line: unknown) {
  const { product_name: product, sku_code: sku, pieces } = recordOf(line);
  return { name: textOf(product) ?? textOf(sku) ?? '—', pieces: numberOf(pieces) };
}

const detailOf = (type: string, raw: JsonRecord) => ({
  ...normaliseDetail(raw),
  lines: listOf(raw['lines'], lineOf),
  /** Of a claim; other types have none. */
  amount: type === 'reimbursement' ? moneyOf(raw['amount']) : null,
});
export type OwnRequestDetail = ReturnType<typeof detailOf>;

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
  return {
    id,
    type,
    status,
    version: numberOf(version) ?? numberOf(raw['version']) ?? 0,
    submitted_at: textOf(raw['submitted_at']),
    decided_at: textOf(raw['decided_at']),
    title: wordsOf(raw['title']),
    route: listOf(raw['route'], parseRouteStep),
    detail: isRecord(detail) ? detailOf(type, detail) : null,
  };
}

/** Reads the vault's items; each is parsed once until it is written again. */
export const ownRequestsReader = () => lastValue(parseEach(parseOwnRequest));
export const parseOwnRequests = (items: readonly VaultItem[]): readonly OwnRequestRow[] => ownRequestsReader()(items);
