import { expect, test } from 'vitest';

import { liveDecisionIn } from '@/core/sync/outbox/liveDecision';
import type { OutboxStatus } from '@/core/sync/policy';

import { gateOf } from './gate';

test('the first thing in the way decides, and the vault comes last', () => {
  const phone = { bootDecided: false, appLocked: true, graceLocked: true, signedOut: true, vaultWritable: false };
  const gate = () => {
    const { bootDecided, appLocked, graceLocked, signedOut, vaultWritable } = phone;
    return gateOf({
      bootDecided: () => bootDecided,
      appLocked: () => appLocked,
      graceLocked: () => graceLocked,
      signedOut: () => signedOut,
      vaultWritable: () => vaultWritable,
    });
  };
  const seen = [gate()];
  const steps = [{ bootDecided: true }, { appLocked: false }, { graceLocked: false }, { signedOut: false }];
  for (const step of [...steps, { vaultWritable: true }]) {
    Object.assign(phone, step);
    seen.push(gate());
  }
  expect(seen).toEqual(['boot_pending', 'app_lock', 'grace_lock', 'revoked', 'vault_locked', 'open']);
});

test('a decision is live until the server has it or has refused it', () => {
  const row = (
    status: OutboxStatus,
    entity = 'approval.decide',
    payload: unknown = { body: { entity_ref: 'leave:7' } },
  ) => ({
    status,
    entity,
    payload,
  });
  const live = (...rows: ReturnType<typeof row>[]) => liveDecisionIn(rows, 'leave:7');
  expect([live(row('pending')), live(row('inflight')), live(row('done'), row('parked'))]).toEqual([true, true, true]);
  expect(live(row('done'), row('failed'), row('conflict'), row('expired'), row('superseded'))).toBe(false);
  expect(live(row('pending', 'news.create'), row('pending', 'approval.decide', null))).toBe(false);
});
