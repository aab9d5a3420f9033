/*
 * Gives the receipt for a payslip in three steps, each of which can end the attempt: the network
 * check, the prompt for the phone's lock, and the post. An offline phone is turned away before
 * anyone is prompted. The ports carry the outside effects, and the outcome is a value whose `kind`
 * says where it ended.
 */
import { failureOf } from '@/core/feature/failureOf';
import { realReadPorts } from '@/core/feature/readPorts';
import { authenticate, type BiometricResult } from '@/core/lock/biometrics';

import { confirmPayslipReceived } from './payslipVault';

export type ConfirmReceivedOutcome =
  | { readonly kind: 'offline' | 'no_lock' | 'cancelled' | 'not_available' | 'failed' }
  | { readonly kind: 'ok'; readonly receivedAt: string };

interface ConfirmReceivedPorts {
  online(): boolean;
  authenticate(): Promise<BiometricResult>;
  post: typeof confirmPayslipReceived;
}

/** The receipt stands for a signature, so a phone without any lock cannot give it. Never rejects. */
export async function confirmReceived(ports: ConfirmReceivedPorts, id: string): Promise<ConfirmReceivedOutcome> {
  if (!ports.online()) return { kind: 'offline' };
  const who = await ports.authenticate();
  if (who !== 'ok') return { kind: who === 'unavailable' ? 'no_lock' : 'cancelled' };
  try {
    const read = await ports.post(id);
    // A reply without a value, or with a null one, has no time to report and counts as failed.
    return 'value' in read && read.value ? { kind: 'ok', receivedAt: read.value.received_at } : { kind: 'failed' };
  } catch (error) {
    return { kind: failureOf(error).status === 404 ? 'not_available' : 'failed' };
  }
}

export const realConfirmReceivedPorts: ConfirmReceivedPorts = {
  online: realReadPorts.isOnline,
  authenticate: () => authenticate({ passcode: true }),
  async post(id) {
    const read = await confirmPayslipReceived(id);
    // Not awaited, and its rejection is swallowed: a refresh that fails must not undo a receipt
    // already given.
    void realReadPorts.pullCollection('payslips').catch(() => undefined); // so that the list learns of it
    return read;
  },
};
