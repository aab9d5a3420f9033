import { expect, test } from 'vitest';

import { memoryKv } from '@/core/storage/memoryKv';

import { GUIDE_WATCHED_KEY, markWatched, parseWatched, readWatched } from './watchedVideos';

test('only numbers of real videos count, whatever is stored', () => {
  expect(parseWatched('[1, 27, 99, 2.5, "3"]')).toEqual([1, 27]);
  for (const text of [null, '', '{"1": 27}', '7', 'no list']) expect(parseWatched(text)).toEqual([]);
});

test('a watched video is noted once', () => {
  const kv = memoryKv();
  kv.set(GUIDE_WATCHED_KEY, 'no list');
  for (const n of [27, 1, 27, 4, Number.NaN]) markWatched(n, kv);
  expect(readWatched(kv)).toEqual([27, 1]);
});
