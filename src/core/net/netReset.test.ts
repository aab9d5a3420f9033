import { beforeEach, expect, test } from 'vitest';

import { createNetReset } from './netReset';

let now = 0;
let resets: ('hard' | 'soft')[] = [];
let watcher: ReturnType<typeof createNetReset>;
beforeEach(() => {
  resets = [];
  watcher = createNetReset({ now: () => now, reset: (hard) => resets.push(hard ? 'hard' : 'soft') });
});

test('two time-outs in a row reset hard, and again only after a minute', () => {
  watcher.noteTimeout();
  watcher.noteOk();
  watcher.noteTimeout();
  expect(resets).toEqual([]);
  watcher.noteTimeout();
  expect(resets).toEqual(['hard']);
  now += 30_000;
  watcher.noteTimeout();
  watcher.noteTimeout();
  expect(resets).toEqual(['hard']);
  now += 30_000;
  watcher.noteTimeout();
  expect(resets).toEqual(['hard', 'hard']);
});

test('five minutes in the background reset softly', () => {
  for (const away of [299_999, 300_000]) {
    watcher.onAppState('background');
    watcher.onAppState('inactive');
    now += away;
    watcher.onAppState('active');
    watcher.onAppState('active');
  }
  expect(resets).toEqual(['soft']);
});

test('another network resets softly; the first one and the loss of one do not', () => {
  const through = (...types: ('wifi' | 'cellular' | 'none')[]) => {
    for (const type of types) watcher.onNet({ type, connected: type !== 'none' });
    return resets.splice(0).length;
  };
  expect([through('wifi'), through('wifi', 'cellular'), through('none'), through('cellular')]).toEqual([0, 1, 0, 1]);
});
