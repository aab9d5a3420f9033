import { createEmitter } from '@/core/async/emitter';

import type { SignOutResult } from './signOut';

export type SignOutFlowState =
  | { readonly kind: 'idle' | 'confirm' | 'signed_out' }
  /** So many changes would be lost. */
  | { readonly kind: 'sheet'; readonly n: number; readonly sending: boolean };

interface Ports {
  unsentCount(): number | Promise<number>;
  signOut(options?: { confirmed?: boolean }): Promise<SignOutResult>;
  sendNow(): Promise<{ unsent: number }>;
  /** The screen may be seen by others again. */
  releasePrivacy(): void;
}

/** What the sign-out button starts: a question, or an offer to send first what would be lost. */
export function createSignOutFlow({ unsentCount, signOut, sendNow, releasePrivacy }: Ports) {
  const changes = createEmitter();
  let state: SignOutFlowState = { kind: 'idle' };
  let isLeaving = false;

  function set(next: SignOutFlowState): void {
    state = next;
    changes.emit();
  }

  /** A second tap must not start it again. */
  async function leave(work: () => Promise<SignOutResult>): Promise<void> {
    if (isLeaving) return;
    isLeaving = true;
    try {
      const result = await work();
      if ('needsConfirm' in result) return set({ kind: 'sheet', n: result.needsConfirm, sending: false });
      releasePrivacy();
      set({ kind: 'signed_out' });
    } finally {
      isLeaving = false;
    }
  }

  async function leaveFrom(kind: SignOutFlowState['kind']): Promise<void> {
    if (state.kind === kind) await leave(() => signOut({ confirmed: true }));
  }

  return {
    getState: (): SignOutFlowState => state,
    subscribe: changes.on,
    async start(): Promise<void> {
      if ((await unsentCount()) === 0) set({ kind: 'confirm' });
      else await leave(() => signOut());
    },
    confirm: () => leaveFrom('confirm'),
    signOutAnyway: () => leaveFrom('sheet'),
    async sendFirst(): Promise<void> {
      if (state.kind !== 'sheet' || state.sending) return;
      const { n } = state;
      const sending = { kind: 'sheet', n, sending: true } as const;
      set(sending);
      const { unsent } = await sendNow().catch(() => ({ unsent: n }));
      if (state !== sending) return; // the user has closed the sheet, or is gone
      set(unsent > 0 ? { kind: 'sheet', n: unsent, sending: false } : { kind: 'idle' });
    },
    /** The queue has changed under the sheet. */
    async recount(): Promise<void> {
      const before = state;
      if (before.kind !== 'sheet' || before.sending) return;
      const n = await unsentCount();
      if (state === before && n !== before.n) set(n > 0 ? { ...before, n } : { kind: 'confirm' });
    },
    cancel(): void {
      if (state.kind === 'confirm' || state.kind === 'sheet') set({ kind: 'idle' });
    },
  };
}

export type SignOutFlow = ReturnType<typeof createSignOutFlow>;
