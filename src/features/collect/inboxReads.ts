import { listOf, numberOf, recordOf, textOf } from '@/core/feature/parse';

import { useCollectRead } from './cachedRead';

/** What returns, payment reports and discount requests have in common. */
export interface InboxEntry {
  readonly id: number;
  readonly status: string;
}

export interface CollectInbox {
  /** For the user to decide. */
  readonly waiting: readonly InboxEntry[];
  readonly mine: readonly InboxEntry[];
}

function entryOf(entry: unknown): InboxEntry | null {
  const { id, status } = recordOf(entry) ?? {};
  const number = numberOf(id);
  return number === null ? null : { id: number, status: textOf(status) ?? '' };
}

function parse(body: unknown): CollectInbox {
  const { waiting, mine } = recordOf(body) ?? {};
  return { waiting: listOf(waiting, entryOf), mine: listOf(mine, entryOf) };
}

export const useReturnsInbox = (enabled = true) =>
  useCollectRead(['returns'], '/collect/returns', { parse, enabled, staleTime: 60_000 });

export const useReportsInbox = (enabled = true) =>
  useCollectRead(['reports'], '/collect/reports', { parse, enabled, staleTime: 60_000 });

export const useDiscounts = (enabled = true) =>
  useCollectRead(['discounts'], '/collect/discounts', { parse, enabled, staleTime: 30_000 });
