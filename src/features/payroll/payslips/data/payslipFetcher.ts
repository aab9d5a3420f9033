/*
 * Decides whether a payslip can be shown from its stored copy or has to be fetched, and names the
 * result by `kind`. The checks run in a fixed order: the lock, the stored copy, the network, then
 * earlier answers. Only after these does a request go out, shared through `running` by callers
 * that want the same id meanwhile.
 */
import { failureOf } from '@/core/feature/failureOf';
import { perOwner } from '@/core/feature/perOwner';
import { realReadPorts } from '@/core/feature/readPorts';
import { sensitiveGateOpen } from '@/core/lock/sensitiveGate';

import { parsePayslipBody, type Payslip } from './payslip';
import { fetchPayslip, readPayslip } from './payslipVault';

interface Known {
  readonly stored: Pick<Payslip, 'revision'> | null;
  /** The revision that the collection announces. */
  readonly metaRevision: number | null;
}

export type PayslipLoad =
  | { readonly kind: 'locked' | 'stored' | 'opens_online' | 'stale' | 'error' | 'not_available' }
  | { readonly kind: 'fresh'; readonly body: Payslip };

/**
 * Without an announced revision any stored copy will do. Stored 3 against announced 4 is outdated;
 * stored 4 against announced 3 is current.
 */
export const isCurrent = ({ stored, metaRevision }: Known): boolean =>
  stored !== null && (metaRevision === null || stored.revision >= metaRevision);

interface PayslipFetchPorts {
  unlocked(): boolean;
  isOnline(): boolean;
  fetch: typeof fetchPayslip;
}

/** Asks for a payslip once a revision. Only a failure is not remembered. */
export function createPayslipFetcher(ports: PayslipFetchPorts) {
  const running = new Map<string, Promise<PayslipLoad>>();
  /** What has been answered, and whether it was the payslip. */
  const done = new Map<string, boolean>();

  async function ask(id: string, key: string, failed: PayslipLoad): Promise<PayslipLoad> {
    let body: Payslip | null = null;
    try {
      const read = await ports.fetch(id);
      if (!('value' in read)) return { kind: 'locked' };
      body = parsePayslipBody(read.value);
    } catch (error) {
      if (failureOf(error).status !== 404) return failed;
    }
    // A 404 arrives here with a null body and is remembered as false, like a body that cannot be
    // parsed or bears another id. A lock or another failure has returned earlier and leaves no
    // mark.
    const isIt = body?.id === id;
    done.set(key, isIt);
    return body && isIt ? { kind: 'fresh', body } : { kind: 'not_available' };
  }

  return {
    async load(id: string, known: Known): Promise<PayslipLoad> {
      if (!ports.unlocked()) return { kind: 'locked' };
      if (isCurrent(known)) return { kind: 'stored' };
      if (!ports.isOnline()) return { kind: known.stored ? 'stale' : 'opens_online' };
      // A new revision makes a new key, `p1@4` after `p1@3`, so an old answer does not block it.
      const key = `${id}@${known.metaRevision ?? '?'}`;
      const failed = { kind: known.stored ? 'stale' : 'error' } as const;
      if (done.get(key) === false) return { kind: 'not_available' };
      // The payslip did come for this key, yet the copy passed in is still not current. Stopping
      // here prevents a new request at each load.
      if (done.has(key)) return failed;
      // Shared by id alone, so a caller that joins gets the running request's outcome whichever
      // revision it named.
      const shared = running.get(id) ?? ask(id, key, failed).finally(() => running.delete(id));
      running.set(id, shared);
      return shared;
    },
  };
}

/** One a session: the stored copies go with a sign-out, and what was fetched has to be forgotten with them. */
export const realPayslipFetcher = perOwner(() =>
  createPayslipFetcher({ unlocked: sensitiveGateOpen, isOnline: realReadPorts.isOnline, fetch: fetchPayslip }),
);

export function storedPayslip(id: string): Payslip | null {
  const read = readPayslip(id);
  return 'value' in read ? parsePayslipBody(read.value) : null;
}
