/*
 * Keeps the refresh token in the phone's secure storage together with its owner. Saves, loads and
 * clears go through one queue, so the steps of one are never mixed with those of another. What a
 * load finds passes through parseCredential, which also accepts the bare token of the old entry,
 * and mayUseLoadedCredential then compares the owner. Failures do not reach the caller as
 * rejections: they become false, 'unreadable' or a quiet end.
 */
import { deadline } from '@/core/async/deadline';
import { createFifo } from '@/core/async/fifo';
import { setSessionPort } from '@/core/storage/vaultPorts';
import { clock, type Clock } from '@/platform/clock/clock';
import type { SecureStore } from '@/platform/secure-store/port';
import { secureStore } from '@/platform/secure-store/secureStore';

import { schedulePurgeAfterTokens } from '../sign-out/urlCache';

/** The one token that outlives the process, with the employee that it belongs to. */
export interface RefreshCredential {
  readonly userId: string;
  readonly token: string;
}

export type CredentialLoad =
  | { readonly status: 'absent' | 'unreadable' }
  /** Older builds stored the bare token: it has no owner. */
  | { readonly status: 'ok'; readonly credential: { readonly userId: string | null; readonly token: string } };

const ENTRY = 'tarvo_refresh_token_v2';
const OLD_ENTRY = 'tarvo_refresh_token';
/**
 * Counts for each storage call by itself: a load that also moves an old entry makes five calls, so
 * it can take nearly 25 seconds.
 */
const SECURE_STORE_MS = 5000;

/**
 * User '7' with token 'r1' gives {"v":2,"userId":"7","token":"r1"}; the leading brace is what
 * parseCredential looks for.
 */
export const encodeCredential = ({ userId, token }: RefreshCredential): string =>
  JSON.stringify({ v: 2, userId, token });

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';

function readEnvelope(text: string): RefreshCredential | null {
  try {
    const { v, userId, token } = JSON.parse(text) as Partial<Record<string, unknown>>;
    return v === 2 && isText(userId) && isText(token) ? { userId, token } : null;
  } catch {
    return null;
  }
}

export function parseCredential(text: string | null): CredentialLoad {
  if (!text) return { status: 'absent' };
  // Text with a brace that is no valid envelope is kept as a bare token without an owner, which
  // mayUseLoadedCredential then refuses.
  const envelope = text.startsWith('{') ? readEnvelope(text) : null;
  return { status: 'ok', credential: envelope ?? { userId: null, token: text } };
}

export const mayUseLoadedCredential = (load: CredentialLoad, expectedUserId: string | null): boolean =>
  load.status === 'ok' && expectedUserId !== null && load.credential.userId === expectedUserId;

interface Validity {
  /** Asked when the operation's turn has come: the session that wanted it may be gone by then. */
  stillValid?: () => boolean;
}

interface CredentialPorts {
  secureStore: Pick<SecureStore, 'get' | 'set' | 'delete'>;
  time?: Pick<Clock, 'after'>;
  afterSave(): void;
}

export function createCredentialStore({ secureStore: store, time = clock, afterSave }: CredentialPorts) {
  const inTurn = createFifo();

  /** The phone's credential storage has been seen to hang. */
  const answered = <T>(call: Promise<T>): Promise<T> => {
    const late = () => {
      throw new Error('secure_store_timeout');
    };
    return deadline(call, SECURE_STORE_MS, late, time);
  };
  const get = (entry: string) => answered(store.get(entry));
  const set = (entry: string, text: string) => answered(store.set(entry, text, 'afterFirstUnlock'));
  // A failed delete counts as done, so the steps after it still run.
  const remove = (entry: string) => answered(store.delete(entry)).catch(() => undefined);

  async function move(text: string): Promise<void> {
    await set(ENTRY, text);
    // The old entry goes only after the new one reads back the same; until then the next load can
    // try again.
    if ((await get(ENTRY)) === text) await remove(OLD_ENTRY);
  }

  async function load(): Promise<CredentialLoad> {
    const text = await get(ENTRY);
    if (text) return parseCredential(text);
    const old = await get(OLD_ENTRY);
    // The token is already in hand, so a failed move does not spoil the load.
    if (old) await move(old).catch(() => undefined);
    return parseCredential(old);
  }

  return {
    /** Answers whether it was stored. */
    async saveRefreshToken(credential: RefreshCredential, { stillValid }: Validity = {}): Promise<boolean> {
      if (!credential.userId || !credential.token) return false;
      const saved = await inTurn(async () => {
        // Checked inside the queue, because the session can end while earlier operations run.
        if (stillValid?.() === false) return false;
        await set(ENTRY, encodeCredential(credential));
        await remove(OLD_ENTRY);
        return true;
      }).catch(() => false);
      // Runs after a failed or refused save too, but not after the early return for an empty user
      // or token.
      afterSave();
      return saved;
    },
    loadRefreshToken: (): Promise<CredentialLoad> => inTurn(load).catch(() => ({ status: 'unreadable' })),
    clearRefreshToken: ({ stillValid }: Validity = {}): Promise<void> =>
      inTurn(async () => {
        if (stillValid?.() === false) return;
        // The old entry goes first: if the new one did and the process stopped there, the next
        // load would fall back to the old token.
        await remove(OLD_ENTRY);
        await remove(ENTRY);
      }).catch(() => undefined),
  };
}

export const { saveRefreshToken, loadRefreshToken, clearRefreshToken } = createCredentialStore({
  secureStore,
  afterSave: schedulePurgeAfterTokens,
});

setSessionPort({ clearRefreshToken: () => void clearRefreshToken() });
