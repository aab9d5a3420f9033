/*
 * Runs the upload queue against a fake host whose puts end only when a test answers them, so the
 * number under way at one time can be checked. The setup keeps the media list as a form would,
 * counts keys up from k0 and records discards and refusals. Answering waits for pending promises
 * before and after, because a put must exist before it can be answered.
 */
import { expect, test, vi } from 'vitest';

import type { PickedMedia } from '../data/mediaPorts';
import type { DraftMedia } from './draftMedia';
import { createUploadQueue, type UploadHost } from './uploadQueue';

const MIB = 1024 * 1024;
const file = (uri: string, mime = 'image/jpeg', size = 100): PickedMedia => ({
  uri,
  mime,
  size,
  width: 10,
  height: 10,
  duration: null,
  name: null,
});
/**
 * A timer fires after the promise callbacks already queued and those they queue in turn, so by
 * then the queue has gone as far as it can.
 */
const settled = () => new Promise((done) => setTimeout(done));

function setUp() {
  const puts: { uri: string; answer: (status: number) => void }[] = [];
  const seen = { media: [] as readonly DraftMedia[], paused: false, keys: 0 };
  const [discard, onRefused] = [vi.fn<(uri: string) => void>(), vi.fn<UploadHost['onRefused']>()];
  const queue = createUploadQueue(() => ({
    brandId: 'b',
    paused: seen.paused,
    onRefused,
    update: (change) => void (seen.media = change(seen.media)),
    source: { write: async () => ({ kind: 'ok', body: { upload_url: 'put', url: 'public' } }) },
    up: {
      uuid: () => `k${seen.keys++}`,
      put: (_url, { uri }) => new Promise((done) => puts.push({ uri, answer: done })),
    },
    jpeg: {
      discard,
      // Above an edge of 3072 the JPEG weighs 9 MiB, otherwise 1 MiB, so the 4096 try is too large
      // and the 3072 one fits.
      toJpeg: async (_uri, edge) => ({
        uri: `jpeg-${edge}`,
        size: edge > 3072 ? 9 * MIB : MIB,
        width: edge,
        height: edge,
      }),
    },
  }));
  async function answer(at: number, status: number): Promise<void> {
    await settled();
    puts[at]?.answer(status);
    await settled();
  }
  return { queue, puts, seen, discard, onRefused, answer };
}

test('two at a time, none behind the lock, and a cancelled one frees its place only when it has ended', async () => {
  const { queue, puts, seen, onRefused, answer } = setUp();
  seen.paused = true;
  queue.add([file('a'), file('b'), file('paper', 'application/pdf'), file('c')]);
  await settled();
  expect(puts).toEqual([]);
  seen.paused = false;
  queue.resume();
  await settled();
  queue.cancel('k0');
  await settled();
  // a is k0 and b is k1; c is not here yet, since the cancelled a holds its place until its put is
  // answered. c then becomes put number 2.
  expect(puts.map(({ uri }) => uri)).toEqual(['a', 'b']);
  await answer(0, 200);
  await answer(2, 200);
  expect(seen.media.map(({ localUri, state }) => [localUri, state])).toEqual([
    ['b', 'uploading'],
    ['c', 'done'],
  ]);
  expect(onRefused.mock.calls).toEqual([[{ kind: 'refused', refusal: 'file_type' }]]);
});

test('an upload that is stopped for another brand leaves its file in the list as it was put there', async () => {
  const { queue, seen, answer } = setUp();
  queue.add([file('a'), file('b'), file('c')]);
  await settled();
  queue.keep([]);
  // Marked by hand, so that a late write by a stopped upload would show up as another state or a
  // url. c was still waiting and is skipped when its turn comes.
  seen.media = seen.media.map((item) => ({ ...item, state: 'failed' }));
  await answer(0, 200);
  await answer(1, 500);
  expect(seen.media.map(({ localUri, state, url }) => [localUri, state, url])).toEqual([
    ['a', 'failed', null],
    ['b', 'failed', null],
    ['c', 'failed', null],
  ]);
});

test.each([
  [[403, 200], 'done'],
  [[403, 403], 'failed'],
  [[500], 'failed'],
])('only a refused link is asked for again, once: %j', async (statuses, state) => {
  const { queue, puts, seen, answer } = setUp();
  queue.add([file('a')]);
  // Each status answers the put of the same index: with 403 then 200, the second put exists only
  // because the first was turned down.
  for (const [at, status] of statuses.entries()) await answer(at, status);
  expect([puts.length, seen.media[0]?.state]).toEqual([statuses.length, state]);
});

test('a large photo goes as the first JPEG that fits, and only what the app made is deleted', async () => {
  const { queue, puts, seen, discard, answer } = setUp();
  queue.add([file('big', 'image/png', 12 * MIB)]);
  await answer(0, 200);
  expect(puts[0]?.uri).toBe('jpeg-3072');
  expect(seen.media).toMatchObject([{ localUri: 'big', size: MIB, width: 3072 }]);
  // The 4096 JPEG goes during preparation and the 3072 one after its upload, while the picked file
  // big is left alone.
  expect(discard.mock.calls.flat()).toEqual(['jpeg-4096', 'jpeg-3072']);
});
