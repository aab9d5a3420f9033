import { isRecord, listOf, numberOf, recordOf, textOf } from '@/core/feature/parse';
import { type TodayVariant, todayVariant } from '@/core/feature/todayVariant';

/** What the inbox and the approvals read of the bootstrap. */
export interface InboxBootstrap {
  /** Null when the server names none, and then it serves those that older apps know. */
  readonly served_collections: readonly string[] | null;
  readonly supported_mutations: readonly string[];
  readonly served_capabilities: readonly string[] | null;
  readonly variant: TodayVariant;
  /** How many notifications are unread, and how many requests wait for the employee. */
  readonly unread: number;
  readonly waiting: number;
}

const textsOrNull = (value: unknown) => (Array.isArray(value) ? listOf(value, textOf) : null);

export function parseInboxBootstrap(body: unknown): InboxBootstrap | null {
  const { employee, today, counts, ...served } = recordOf(body);
  if (!isRecord(employee)) return null;
  const { inbox_unread: unread, approvals_waiting: waiting } = recordOf(counts);
  return {
    served_collections: textsOrNull(served['served_collections']),
    supported_mutations: listOf(served['supported_mutations'], textOf),
    served_capabilities: textsOrNull(served['served_capabilities']),
    variant: todayVariant(employee, recordOf(recordOf(today)['performance'])['kind']),
    unread: numberOf(unread) ?? 0,
    waiting: numberOf(waiting) ?? 0,
  };
}

type Boot = InboxBootstrap | null | undefined;

const supports = (boot: Boot, mutation: string) => boot?.supported_mutations.includes(mutation) ?? false;

export const approvalsServed = (boot: Boot): boolean =>
  boot?.served_collections?.includes('approvals') ?? Boolean(boot);
export const inboxServed = (boot: Boot): boolean => boot?.served_collections?.includes('inbox') ?? false;
export const markReadServed = (boot: Boot): boolean => inboxServed(boot) && supports(boot, 'inbox.mark_read');
export const decideServed = (boot: Boot): boolean => supports(boot, 'approval.decide');
export const mayApprove = approvalsServed;
