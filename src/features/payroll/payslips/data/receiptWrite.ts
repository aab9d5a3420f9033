import { localFailure } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { realReadPorts } from '@/core/feature/readPorts';
import { authenticate } from '@/core/lock/biometrics';
import { pathOf } from '@/core/net/paths';

import { postReceipt, receivedAtOf, storeReceipt } from './payslipVault';

/** The receipt stands for a signature, so a phone without any lock cannot give it. Made anew for each tap. */
export function receiptWrite(id: string, prompt = () => authenticate({ passcode: true })): OnlineWrite {
  let asked: ReturnType<typeof prompt> | null = null;
  return {
    method: 'POST',
    path: pathOf('/payslips', id, 'received'),
    body: {},
    repeat: 'harmless',
    async via(...write) {
      const who = await (asked ??= prompt()); // after a lost answer it goes out once more by itself
      if (who !== 'ok') return localFailure('gated', who === 'unavailable' ? 'no_lock' : 'cancelled');
      return postReceipt(...write);
    },
    after(end) {
      if (end.kind === 'refused') return;
      if (end.kind === 'done') storeReceipt(id, receivedAtOf(end.answer));
      void realReadPorts.pullCollection('payslips').catch(() => undefined); // so that the list learns of it
    },
  };
}
