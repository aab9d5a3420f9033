import { isRecord, listOf, recordOf, textOf } from '@/core/feature/parse';
import { type TodayVariant, todayVariant } from '@/core/feature/todayVariant';

/** What the inbox and the approvals read of the bootstrap. */
export interface InboxBootstrap {
  /** Null when the server names none, and then it serves those that older apps know. */
  readonly served_collections: readonly string[] | null;
  readonly supported_mutations: readonly string[];
  readonly served_capabilities: readonly string[] | null;
  readonly variant: TodayVariant;
}

const textsOrNull = (value: unknown) => (Array.isArray(value) ? listOf(value, textOf) : null);

export function parseInboxBootstrap(body: unknown): InboxBootstrap | null {
  const { employee, today, ...served } = recordOf(body);
  if (!isRecord(employee)) return null;
  return {
    served_collections: textsOrNull(served['served_collections']),
    supported_mutations: listOf(served['supported_mutations'], textOf),
    served_capabilities: textsOrNull(served['served_capabilities']),
    variant: todayVariant(employee, recordOf(recordOf(today)['performance'])['kind']),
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
