import { expect, test } from 'vitest';

import {
  type ColdBootFacts,
  decideColdBootDirection,
  formatReloadMark,
  parseDirectionState,
  parseReloadMark,
  RELOAD_LOOP_WINDOW_MS,
} from './coldBootDirection';

const NOW = 1_000_000;
const wrong: ColdBootFacts = {
  isRTL: false,
  wantRTL: true,
  lang: 'ar',
  reloadMarkAt: null,
  reloadMarkOpen: false,
  now: NOW,
  state: null,
  deviceRTL: false,
};
const right = { ...wrong, isRTL: true };
const tried = { lang: 'ar', unfixable: false } as const;
const english = { wantRTL: false, isRTL: true, lang: 'en' } as const;

test.each<[string, ColdBootFacts, object]>([
  ['right', right, { decision: 'none' }],
  ['right after a restart', { ...right, state: tried, reloadMarkAt: NOW }, { decision: 'none' }],
  ['right for some time', { ...right, state: tried, reloadMarkAt: 1 }, { decision: 'none', nextState: null }],
  ['wrong', wrong, { decision: 'reload', nextState: tried }],
  [
    'wrong, another language was tried',
    { ...wrong, state: { lang: 'en', unfixable: true } },
    { decision: 'reload', nextState: tried },
  ],
  [
    'still wrong after a restart',
    { ...wrong, state: tried, reloadMarkAt: NOW - RELOAD_LOOP_WINDOW_MS + 1 },
    { decision: 'skip_loop' },
  ],
  ['wrong, a restart hung long ago', { ...wrong, reloadMarkAt: 1, reloadMarkOpen: true }, { decision: 'skip_loop' }],
  ['wrong, the clock was set back', { ...wrong, reloadMarkAt: NOW + 1 }, { decision: 'reload', nextState: tried }],
  [
    'still wrong later',
    { ...wrong, state: tried, reloadMarkAt: NOW - RELOAD_LOOP_WINDOW_MS },
    { decision: 'skip_unfixable', nextState: { lang: 'ar', unfixable: true }, newlyUnfixable: true },
  ],
  ['known to be unfixable', { ...wrong, state: { lang: 'ar', unfixable: true } }, { decision: 'skip_unfixable' }],
  [
    'English on a phone that writes right to left',
    { ...wrong, ...english, deviceRTL: true },
    { decision: 'skip_unfixable', nextState: { lang: 'en', unfixable: true }, newlyUnfixable: true },
  ],
  ['English', { ...wrong, ...english }, { decision: 'reload', nextState: { lang: 'en', unfixable: false } }],
])('the layout at a cold start: %s', (_, facts, decision) => {
  expect(decideColdBootDirection(facts)).toEqual({ newlyUnfixable: false, ...decision });
});

test('what is stored about restarts is read leniently', () => {
  expect([formatReloadMark(5, false), formatReloadMark(5, true)].map(parseReloadMark)).toEqual([
    { at: 5, open: false },
    { at: 5, open: true },
  ]);
  expect([undefined, '', '0', '-4', 'open:', 'x', 'Infinity'].map(parseReloadMark)).toEqual(Array(7).fill(null));
  expect(parseDirectionState('{"lang":"en","unfixable":1}')).toEqual({ lang: 'en', unfixable: false });
  expect(['', '{', 'null', '5', '{"lang":1}'].map(parseDirectionState)).toEqual(Array(5).fill(null));
});
