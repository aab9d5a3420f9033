import { lastValue, parseEach } from '@/core/feature/lastValue';
import { realReadPorts } from '@/core/feature/readPorts';
import { createSnapshotSource, type SnapshotPorts } from '@/core/feature/snapshotSource';
import type { VaultItem } from '@/core/storage/vaultItems';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { type ApprovalRow, applyApprovalPolicy, parseApprovalRow } from '@/features/requests/approvalRows';

import { approvalsServed, inboxServed, parseInboxBootstrap } from './inboxBootstrap';
import { type InboxItem, parseInboxItem } from './inboxItems';

interface InboxLists {
  /** As the employee's role may see them. */
  readonly approvals: readonly ApprovalRow[];
  /** Newest first. */
  readonly inbox: readonly InboxItem[];
  readonly outbox: readonly OutboxRow[];
}

const NOTHING: InboxLists = { approvals: [], inbox: [], outbox: [] };
const NO_ITEMS: readonly VaultItem[] = [];

/** Notifications, requests that wait for the employee, and what was done about both. */
export function createInboxSource(ports: SnapshotPorts) {
  const approvalRows = parseEach(parseApprovalRow);
  const allowedRows = lastValue(applyApprovalPolicy);
  const inboxItems = parseEach(parseInboxItem);
  const newestFirst = lastValue((items: readonly InboxItem[]) => items.toSorted((a, b) => b.at - a.at));

  return createSnapshotSource(ports, {
    parse: parseInboxBootstrap,
    collections: (boot) => [
      ...(approvalsServed(boot) ? (['approvals'] as const) : []),
      ...(inboxServed(boot) ? (['inbox'] as const) : []),
    ],
    lists(boot, owner): InboxLists {
      if (!boot) return NOTHING;
      const approvals = approvalsServed(boot) ? ports.listVaultItems('approvals', owner) : NO_ITEMS;
      const inbox = inboxServed(boot) ? ports.listVaultItems('inbox', owner) : NO_ITEMS;
      return {
        approvals: allowedRows(approvalRows(approvals), boot.variant),
        inbox: newestFirst(inboxItems(inbox)),
        outbox: ports.listOutbox(),
      };
    },
  });
}

export type InboxSource = ReturnType<typeof createInboxSource>;
export type InboxSnapshot = ReturnType<InboxSource['read']>;

let source: InboxSource | undefined;
/** One for the process, made on first use. */
export const realInboxSource = (): InboxSource => (source ??= createInboxSource(realReadPorts));
