import { flagOf, isRecord, listOf, numberOf, oneOf, recordOf, textOf } from '@/core/feature/parse';

import { RQ_STATUSES, type RqStatus } from '../data/readers';

const RQ_KINDS = ['fms', 'incentive', 'bonus', 'conference'] as const;
export type RqKind = (typeof RQ_KINDS)[number];

/** One request as the lists show it. */
export interface RqItem {
  readonly kind: RqKind;
  readonly id: string;
  readonly status: RqStatus;
  readonly brand: string;
  /** 2026-03, of free samples. */
  readonly month?: string | undefined;
  readonly year?: number | undefined;
  readonly quarter?: number | undefined;
  /** The title of a conference, or the item whose bonus changes. */
  readonly item?: string | undefined;
  /** Pieces, dinars or percent, by the kind. */
  readonly total: number;
  readonly by: string;
  readonly at: string;
  readonly decided_at: string | null;
}

/** What the employee may ask the owner for, what waits for the owner, and what became of the employee's own. */
export interface RqSummary {
  readonly can_fms: boolean;
  readonly can_incentive: boolean;
  readonly can_conference: boolean;
  readonly is_owner: boolean;
  readonly waiting: readonly RqItem[];
  readonly mine: readonly RqItem[];
  /** The server did not answer: it is what the phone has kept. */
  readonly isStored?: true;
}

export const EMPTY_RQ: RqSummary = Object.freeze({
  can_fms: false,
  can_incentive: false,
  can_conference: false,
  is_owner: false,
  waiting: Object.freeze([]),
  mine: Object.freeze([]),
});

const finite = (value: unknown): number | undefined => numberOf(value) ?? undefined;
const filled = (value: unknown): string | undefined => textOf(value) || undefined;

function itemOf(row: unknown): RqItem | null {
  const item = recordOf(row);
  const id = finite(item['id'])?.toString() ?? filled(item['id']);
  const kind = oneOf(item['kind'], RQ_KINDS);
  const status = oneOf(item['status'], RQ_STATUSES);
  if (!id || !kind || !status) return null;
  return {
    kind,
    id,
    status,
    brand: filled(item['brand']) ?? '',
    month: filled(item['month']),
    year: finite(item['year']),
    quarter: finite(item['quarter']),
    item: filled(item['item']),
    total: finite(item['total']) ?? 0,
    by: filled(item['by']) ?? '',
    at: filled(item['at']) ?? '',
    decided_at: textOf(item['decided_at']),
  };
}

export function parseRqMe(body: unknown): RqSummary {
  if (!isRecord(body)) return EMPTY_RQ;
  return {
    can_fms: flagOf(body['can_fms']),
    can_incentive: flagOf(body['can_incentive']),
    can_conference: flagOf(body['can_conference']),
    is_owner: flagOf(body['is_owner']),
    waiting: listOf(body['waiting'], itemOf),
    mine: listOf(body['mine'], itemOf),
  };
}
