import { expect, test, vi } from 'vitest';

import { latchedSubmit } from './latchedSubmit';

test('a double tap submits once, and a refusal may be tried again', () => {
  const latch = { current: false };
  const submit = vi.fn<() => { ok: boolean; error?: 'busy' }>(() => ({ ok: true }));
  submit.mockReturnValueOnce({ ok: false, error: 'busy' }).mockReturnValueOnce({ ok: false });
  submit.mockImplementationOnce(() => {
    throw new Error('closed');
  });
  const results = Array.from({ length: 5 }, () => latchedSubmit(latch, submit));
  expect(results).toEqual([
    { ok: false, error: 'busy' },
    { ok: false, error: 'failed' },
    { ok: false, error: 'vault_unavailable' },
    { ok: true },
    null,
  ]);
});
