import { bffFetch } from '@/core/net/bff';
import { isBffError } from '@/core/net/BffError';
import type { KvStore } from '@/core/storage/memoryKv';
import { bootKv } from '@/core/storage/storage';
import { isoTime, parseJson } from '@/core/storage/vault';
import { emitVaultCounter } from '@/core/storage/vaultCounters';
import { postToBff } from '@/core/sync/outbox/postToBff';
import { clock, type Clock } from '@/platform/clock/clock';

import { getDeviceId, phoneOwner } from '../device';
import type { WipeLevel } from '../tokens/terminal';

export interface Wipe {
  readonly level: WipeLevel;
  readonly reason: string;
  /** The server wants it back as proof. */
  readonly receipt: string | null;
  /** The employee whose data has to go. */
  readonly owner: string | null;
}

/** What the server is told of a wipe. */
interface WipeProof {
  readonly device_id: string;
  readonly wipe_receipt: string;
  readonly wipe: WipeLevel;
  readonly at: string;
}

/** A proof that the server does not have yet. */
export interface WipeReceipt extends WipeProof {
  readonly firstAt: number;
  /** The proof is not true before this employee's data has left the phone. */
  readonly owner: string | null;
}

const RECEIPTS_KEY = 'wipe.receipts.v1';
const UNFINISHED_KEY = 'wipe.unfinished.v1';
const MAX_AGE_MS = 30 * 86_400_000;

interface Ports {
  /** The one store that every wipe leaves. */
  boot: KvStore;
  deviceId(): string;
  phoneOwner(): string | null;
  post(proof: WipeProof): Promise<unknown>;
  time: Pick<Clock, 'now'>;
}

/** What the phone has to remember about a wipe while everything else goes. */
export function createWipeRecords({ boot, deviceId, phoneOwner: owner, post, time }: Ports) {
  function receipts(): readonly WipeReceipt[] {
    const list = parseJson(boot.getString(RECEIPTS_KEY));
    return Array.isArray(list) ? (list as WipeReceipt[]) : [];
  }
  const store = (list: readonly WipeReceipt[]) => boot.set(RECEIPTS_KEY, JSON.stringify(list));

  const unfinishedWipe = (): Wipe | null => (parseJson(boot.getString(UNFINISHED_KEY)) as Wipe | undefined) ?? null;

  const isTrue = (receipt: WipeReceipt): boolean =>
    unfinishedWipe() === null && (receipt.owner === null || receipt.owner !== owner());

  /** A server that does not know the receipt wants no other either. */
  async function isSettled({ device_id, wipe_receipt, wipe, at }: WipeReceipt): Promise<boolean> {
    try {
      await post({ device_id, wipe_receipt, wipe, at });
      return true;
    } catch (error) {
      return isBffError(error) && error.status === 400;
    }
  }

  return {
    unfinishedWipe,
    beginWipe(wipe: Wipe): void {
      try {
        boot.set(UNFINISHED_KEY, JSON.stringify(wipe));
      } catch {
        // a full disk must not keep the data here
      }
    },
    endWipe: (): void => boot.remove(UNFINISHED_KEY),
    /** Answers false only when it could not be stored. */
    persistReceipt({ level, receipt, owner: whose }: Wipe): boolean {
      if (!receipt || level === 'none') return true;
      try {
        const known = receipts();
        if (known.some(({ wipe_receipt }) => wipe_receipt === receipt)) return true;
        const now = time.now();
        const proof = { device_id: deviceId(), wipe_receipt: receipt, wipe: level, at: isoTime(now) };
        store([...known, { ...proof, firstAt: now, owner: whose }]);
        return true;
      } catch {
        return false;
      }
    },
    /** Sends what can be proven. Answers how many receipts are left. */
    async retryPendingWipeReceipt(now: () => number = time.now): Promise<number> {
      const tried = receipts();
      if (tried.length === 0) return 0;
      const left: WipeReceipt[] = [];
      for (const receipt of tried) {
        if (now() - receipt.firstAt > MAX_AGE_MS) emitVaultCounter('wipe_receipt_expired');
        else if (!isTrue(receipt)) left.push(receipt);
        // once true it stays so, also when the same employee signs in again
        else if (!(await isSettled(receipt))) left.push({ ...receipt, owner: null });
      }
      const known = new Set(tried.map(({ wipe_receipt }) => wipe_receipt));
      const all = [...left, ...receipts().filter(({ wipe_receipt }) => !known.has(wipe_receipt))];
      store(all);
      return all.length;
    },
  };
}

export type WipeRecords = ReturnType<typeof createWipeRecords>;

/** Without a token: there may be no session any more. */
export const postWiped = (proof: WipeProof): Promise<unknown> =>
  postToBff((path, request) => bffFetch(path, { ...request, auth: false }), '/devices/wiped', proof);

export const wipeRecords = createWipeRecords({
  boot: bootKv,
  deviceId: getDeviceId,
  phoneOwner,
  post: postWiped,
  time: clock,
});
export const { retryPendingWipeReceipt } = wipeRecords;
