import type { OutboxRow } from './outbox';

/** What came of sending a row. */
export type SyncHandlerResult =
  | { readonly ok: true; readonly serverId?: string; /** Kept with the row. */ readonly result?: unknown }
  | { readonly ok: false; readonly error: string; /** Sending it again cannot help. */ readonly permanent?: boolean };

/** Sends the rows of one operation. Throws when no answer came, or the server refused. */
export type SyncHandler = (
  payload: unknown,
  about: { readonly row: OutboxRow; /** Without one, the phone's present owner. */ readonly ownerId?: string | null },
) => Promise<SyncHandlerResult>;
