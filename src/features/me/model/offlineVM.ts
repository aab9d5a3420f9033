/*
 * Builds the model of the offline page: what the phone stores, how the documents stand, what still
 * waits to be sent and what can be removed. `offlineVM` reads the facts once and passes them to
 * `documentsOf` and `freeOf`. The library may be null; its sizes then count as 0 and the documents
 * part is null. The outbox is read twice, by a wide rule for whether something waits and by a
 * narrow one for naming it.
 */
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { LibraryState } from '@/core/session/vaultStatus';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import type { TierModel } from '@/ui/looks/me/TierRow';

import type { LibraryStatus } from '../data/mePorts';
import { lastSyncText, megabytes } from './syncTexts';
import { itemsText, unsentChanges, unsentWork } from './unsentWork';

/** How the removal of old documents goes. */
export type FreeState =
  | { readonly phase: 'idle' | 'freeing' | 'error' }
  | { readonly phase: 'done'; readonly freedBytes: number };

interface OfflineFacts {
  readonly online: boolean;
  readonly signInNeeded: boolean;
  readonly lastSyncAt: string | null;
  readonly library: LibraryStatus | null;
  /** How much the phone may keep. */
  readonly mostBytes: number;
  readonly outbox: readonly OutboxRow[];
  readonly free: FreeState;
}

/**
 * Waiting for Wi-Fi and having no room share the state 'waiting'; the title tells them apart.
 */
const DOCUMENTS: Readonly<Record<LibraryState, { readonly state: string; readonly title: TextKey }>> = {
  idle: { state: 'done', title: 'me.documents_ready' },
  downloading: { state: 'running', title: 'me.documents_downloading' },
  waiting_wifi: { state: 'waiting', title: 'me.documents_wait_for_wifi' },
  storage_low: { state: 'waiting', title: 'me.documents_no_room' },
};

function documentsOf(ctx: ViewContext, { state, pendingBytes }: LibraryStatus): TierModel {
  const tier = DOCUMENTS[state];
  const title = ctx.t(tier.title);
  const left = pendingBytes > 0 ? ctx.t('me.mb_left', { size: megabytes(pendingBytes) }) : null;
  // With no room, the hint about space takes the place of the megabytes left, even when bytes are
  // pending.
  const meta = state === 'storage_low' ? ctx.t('me.documents_no_room_meta') : left;
  return { state: tier.state, title, meta, a11y: title, progress: null };
}

function freeOf(ctx: ViewContext, { library, free }: OfflineFacts) {
  const oldBytes = library?.oldBytes ?? 0;
  // After a removal the size tells what was freed; in the other phases it is what the old
  // documents take, "0" without a library.
  const size = megabytes(free.phase === 'done' ? free.freedBytes : oldBytes);
  const meta = {
    idle: oldBytes > 0 ? 'me.old_documents_take' : 'me.no_old_documents',
    freeing: 'me.old_documents_take',
    done: 'me.freed',
    error: 'me.free_failed',
  } as const;
  // After an error the removal can be tried again as long as old bytes remain; while one runs, a
  // second cannot start.
  return {
    title: ctx.t('me.free_old_documents'),
    meta: ctx.t(meta[free.phase], { size }),
    canFree: oldBytes > 0 && free.phase !== 'freeing',
  };
}

/** What the phone has for the time without a network, and what it owes the office. */
export function offlineVM(ctx: ViewContext, facts: OfflineFacts) {
  const { online, signInNeeded, lastSyncAt, library, mostBytes, outbox } = facts;
  const { t } = ctx;
  const stored = library?.storedBytes ?? 0;
  // Counts trifles and field work too, which `unsentWork` leaves out. With one pending
  // `prefs.update` the title says that work is unsent, `itemsText` finds no noun, and the meta
  // falls back to "see what waits".
  const unsent = unsentChanges(outbox);
  // The sign-in matters just when something waits for it; otherwise the employee reads that work
  // can go on. The key is used only while offline.
  const noteKey = signInNeeded && unsent.length > 0 ? 'sync.offline_until_sign_in' : 'me.offline_you_can_go_on';
  return {
    title: tx(ctx, 'me.offline_and_sync'),
    offlineNote: online ? null : t(noteKey),
    storage: {
      title: t('me.mb_on_this_phone', { size: megabytes(stored) }),
      body: t('me.files_for_offline'),
      share: stored / mostBytes,
      warn: library?.state === 'storage_low',
    },
    documents: library && documentsOf(ctx, library),
    unsent: {
      title: t(unsent.length > 0 ? 'me.unsent_work' : 'me.everything_is_sent'),
      meta: unsent.length > 0 ? (itemsText(ctx, unsentWork(outbox)) ?? t('me.see_what_waits')) : null,
    },
    free: freeOf(ctx, facts),
    sync: lastSyncText(ctx, 'sync', lastSyncAt),
  };
}
