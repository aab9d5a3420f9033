import { beforeAll, expect, test, vi } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import type { IntentOutcome } from '@/core/net/putByIntent';

import type { PickedMedia } from '../desk/fileLimits';
import { addReadyFiles, applyFileProblems } from './readyFiles';
import { type ReadyForm, readyProblems } from './readyPost';
import { createReadyUploadQueue } from './uploadQueue';

beforeAll(() => lendTexts());

const photo = (name: string): PickedMedia => ({ uri: name, name, mime: 'image/png', size: 5 });

test('three upload at once, and one that is replaced or stopped tells nothing more', async () => {
  const told: string[] = [];
  const ends: (() => void)[] = [];
  const queue = createReadyUploadQueue((key, { kind }) => told.push(`${kind} ${key}`));
  const upload = () =>
    new Promise<IntentOutcome>((resolve) => ends.push(() => resolve({ kind: 'ok', path: 'p', intent: {} })));
  for (const key of 'abcde') queue.add(key, upload);
  queue.add('a', upload);
  for (const end of ends.slice(0, 2)) end();
  await vi.waitFor(() => expect(told).toContain('start e'));
  queue.stop();
  for (const end of ends) end();
  await Promise.allSettled([
    Promise.resolve()
      .then(() => undefined)
      .then(() => undefined),
  ]);
  expect(told).toEqual(['start a', 'start b', 'start c', 'start d', 'end b', 'start e']);
});

test('a twin is skipped, the list ends at 20, and a refusal finds its file after the list has changed', () => {
  let keys = 0;
  const { added, ...skipped } = addReadyFiles(
    [],
    ['x', 'x', ...'abcdefghijklmnopqrstu'.split('')].map(photo),
    () => `k${keys++}`,
  );
  expect([added.length, skipped]).toEqual([20, { duplicates: 1, overLimit: 2 }]);
  const marked = applyFileProblems(added.slice(1, 4), ['k0', 'k1', 'k2'], [{ field: 'files.2.path', code: 'invalid' }]);
  expect(marked.map(({ problem }) => problem)).toEqual([null, 'not_yours', null]);
});

test('a caption that would be cut is refused, and links alone make a post', () => {
  const form: ReadyForm = {
    brandId: 'b',
    description: 'ten letters',
    caption: '',
    date: null,
    autoDate: true,
    links: 'HTTPS://a.b\r\n\n',
    publishAs: 'post',
  };
  const problems = (change: Partial<ReadyForm>, withLinks: boolean) =>
    Object.keys(readyProblems(viewContext(0), { ...form, ...change }, [], { readyFiles: true, readyLinks: withLinks }));
  expect([
    problems({}, true),
    problems({ links: 'tel:1' }, true),
    problems({ caption: '😀'.repeat(1101) }, false),
  ]).toEqual([[], ['links'], ['file', 'caption']]);
});
