import { expect, test, vi } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';
import type { UploadOptions } from '@/platform/upload/port';

import { createMediaPut } from './mediaPut';

const FILE = { uri: 'file:///film.mp4', mime: 'video/mp4' };

function createLine() {
  const clock = createFakeClock();
  const sent: UploadOptions[] = [];
  let answer: (status: number) => void = () => undefined;
  let fail: (error: Error) => void = () => undefined;
  const put = (_: string, __: string, options: UploadOptions) => {
    sent.push(options);
    return new Promise<number>((resolve, reject) => {
      [answer, fail] = [resolve, reject];
    });
  };
  const line = createMediaPut({ upload: { put }, clock });
  return { ...line, clock, sent, answer: (status: number) => answer(status), fail: (error: Error) => fail(error) };
}

test('a film shows how far it is, and gives the status that came', async () => {
  const line = createLine();
  const onProgress = vi.fn();
  const status = line.putMediaWithProgress('u', FILE, { onProgress });
  expect(line.sent[0]?.headers).toEqual({ 'Content-Type': 'video/mp4', 'x-upsert': 'true' });
  for (const [bytes, total] of [
    [1, 4],
    [3, 0],
    [5, 4],
  ] as const)
    line.sent[0]?.onProgress?.(bytes, total);
  line.answer(403);
  expect([await status, onProgress.mock.calls.flat()]).toEqual([403, [0.25, 1, 1]]);
});

test('a film that gets no answer tells why, by the first reason', async () => {
  const line = createLine();
  await expect(line.putMediaWithProgress('u', FILE, { signal: AbortSignal.abort() })).rejects.toMatchObject({
    kind: 'aborted',
  });
  expect(line.sent).toEqual([]);

  const late = line.putMediaWithProgress('u', FILE, { timeoutMs: 50 });
  const isLate = expect(late).rejects.toMatchObject({ kind: 'timeout' });
  await line.clock.advance(50);
  await isLate;
  expect(line.sent[0]?.signal?.aborted).toBe(true);

  const stop = new AbortController();
  const stopped = line.putMediaWithProgress('u', FILE, { signal: stop.signal });
  stop.abort();
  line.answer(200);
  await expect(stopped).rejects.toMatchObject({ kind: 'aborted' });

  const cut = line.putMediaWithProgress('u', FILE);
  line.fail(new Error('reset by peer'));
  await expect(cut).rejects.toMatchObject({ kind: 'network' });
});

test('a whole file has its time; only who set one hears that it is over', async () => {
  const line = createLine();
  const quick = line.defaultUploadPort('u', FILE.uri, FILE.mime);
  line.answer(200);
  expect(await quick).toEqual({ status: 200 });
  const own = expect(line.defaultUploadPort('u', FILE.uri, FILE.mime, { timeoutMs: 200_000 })).rejects.toMatchObject({
    kind: 'timeout',
  });
  const usual = expect(line.defaultUploadPort('u', FILE.uri, FILE.mime)).rejects.toThrow('network request failed');
  await line.clock.advance(120_000);
  await usual;
  await line.clock.advance(80_000);
  await own;
});
