import { expect, test } from 'vitest';

import type { bffFetch } from '@/core/net/bff';

import { createMediaUpload } from './sendFeedback';

const file = (uri: string, size: number) => ({ kind: 'image', uri, mime: 'image/png', size, duration: null }) as const;
const sent = (uri: string) => ({ kind: 'image', path: 'up', uri });

interface Case {
  readonly put?: (phone: { session: number }) => Promise<number>;
  readonly gone?: boolean;
}

test.each<[string, Case, unknown, number]>([
  ['all goes well', {}, [sent('a'), sent('b')], 2],
  ['the storage refuses', { put: async () => 403 }, 'upload_failed', 1],
  ['the line breaks', { put: () => Promise.reject(new Error('cut')) }, 'offline', 1],
  ['a file is gone', { gone: true }, 'upload_failed', 0],
  ['somebody else signs in meanwhile', { put: async (phone) => (phone.session = 200) }, 'error', 1],
])('the files go when %s', async (_, { put = async () => 200, gone }, end, calls) => {
  const phone = { session: 1, calls: 0 };
  const uploadMedia = createMediaUpload({
    bffFetch: (async () => {
      phone.calls++;
      return { body: { upload_url: 'https://storage.example/up', path: 'up' } };
    }) as unknown as typeof bffFetch,
    putMediaWithProgress: () => put(phone),
    sizeOfUri: () => (gone ? null : 10),
    generation: () => phone.session,
  });
  const shares: number[] = [];
  const reached = await uploadMedia([file('a', 10), file('b', 30)], (share) => shares.push(share));
  expect([reached, phone.calls, shares]).toEqual([end, calls, calls === 2 ? [0.25, 1] : []]);
});
