import { expect, test } from 'vitest';

import type { bffFetch } from '@/core/net/bff';

import { createFeedbackSender } from './sendFeedback';

const file = (uri: string, size: number) => ({ kind: 'image', uri, mime: 'image/png', size, duration: null }) as const;
const FEEDBACK = { clientUuid: 'u', kind: 'idea', body: 'more', media: [file('a', 10), file('b', 30)] } as const;

interface Case {
  readonly put?: (phone: { session: number }) => Promise<number>;
  readonly gone?: boolean;
}

test.each<[string, Case, string, number]>([
  ['all goes well', {}, 'done', 3],
  ['the storage refuses', { put: async () => 403 }, 'upload_failed', 1],
  ['the line breaks', { put: () => Promise.reject(new Error('cut')) }, 'offline', 1],
  ['a file is gone', { gone: true }, 'upload_failed', 0],
  ['somebody else signs in meanwhile', { put: async (phone) => (phone.session = 200) }, 'error', 1],
])('sending when %s', async (_, { put = async () => 200, gone }, kind, calls) => {
  const phone = { session: 1, calls: 0 };
  const { sendFeedback } = createFeedbackSender({
    bffFetch: (async () => {
      phone.calls++;
      return { body: { id: 'fb-1', upload_url: 'https://storage.example/up', path: 'up' } };
    }) as unknown as typeof bffFetch,
    putMediaWithProgress: () => put(phone),
    sizeOfUri: () => (gone ? null : 10),
    runtimeVersion: () => null,
    generation: () => phone.session,
  });
  const shares: number[] = [];
  const outcome = await sendFeedback(FEEDBACK, (share) => shares.push(share));
  expect([outcome.kind, phone.calls, shares]).toEqual([kind, calls, kind === 'done' ? [0.25, 1] : []]);
});
