import { renderHook } from '@testing-library/react';
import { beforeAll, expect, test, vi } from 'vitest';

import { fakeReadPorts } from '@/core/feature/testing/fakePorts';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { brightness } from '@/platform/brightness/brightness.node';

import { createCardSource } from './cardSource';
import { useFullBrightness } from './data/useFullBrightness';
import { parseCard, publicLink } from './employeeCard';
import { cardScreenVM } from './model/cardVM';

beforeAll(() => lendTexts());

const LINK = 'https://tarvo.example/c/a1';
const card = { name: { ar: 'سارة', en: 'Sara' }, qr_payload: LINK, valid_until: '2025-03-31T22:30:00Z' };

test("only a card page of the company's site is a link", () => {
  const others = [
    `${LINK}/`,
    `${LINK}?a`,
    LINK.replace('https', 'http'),
    'https://tarvo.example.evil.example/c/a',
    LINK + 'a'.repeat(127),
  ];
  expect([` ${LINK} `, ...others].map(publicLink)).toEqual([LINK, ...others.map(() => null)]);
});

test.for([
  ['a 500', () => Promise.reject(new Error('http_500')), 'error', true],
  ['an unreadable body', async () => ({ card: { name: {} } }), 'error', true],
  ['a 403', () => Promise.reject(new Error('http_403')), 'not_found', false],
  ['no card', async () => ({ card: null }), 'not_found', false],
] as const)('the offline copy after %s', async ([, answer, outcome, isKept]) => {
  const request = vi.fn<() => Promise<unknown>>(answer).mockResolvedValueOnce(card);
  let copy: unknown = null;
  const source = createCardSource({
    ...fakeReadPorts({ body: { employee: { employee_id: '7' }, served_collections: ['card'] } }),
    request,
    readCached: () => ({ body: copy, received_at: '' }),
    writeCached: (_owner, _key, body) => Boolean((copy = body)),
  });
  expect(await Promise.all([source.refresh(), source.refresh()])).toEqual(['ok', 'ok']);
  expect(await source.refresh()).toBe(outcome);
  expect(Boolean(source.read().saved)).toBe(isKept);
});

test('a card that arrives after its employee has left the phone is dropped', async () => {
  const writeCached = vi.fn(() => true);
  let owner = '7';
  const source = createCardSource({
    ...fakeReadPorts({ body: { employee: { employee_id: '7' }, served_collections: ['card'] } }),
    owner: () => owner,
    request: async () => ((owner = '8'), card),
    writeCached,
  });
  await source.refresh();
  expect(writeCached).not.toHaveBeenCalled();
});

test('a card counts through its whole last day in Baghdad', () => {
  const input = { saved: { card: parseCard(card)!, receivedAt: '' }, team: null, online: true, fetch: 'ok' } as const;
  const stateAt = (time: string) => cardScreenVM(viewContext(Date.parse(time), 'en'), input).state;
  expect(['2025-04-01T20:59Z', '2025-04-01T21:00Z'].map(stateAt)).toEqual(['card', 'expired']);
});

test('the brightness goes back to the system, once', async () => {
  brightness.calls.length = 0;
  const { rerender, unmount } = renderHook(useFullBrightness, { initialProps: true });
  rerender(false);
  unmount();
  await vi.waitFor(() => expect(brightness.calls).toEqual(['raise', 'restore']));
});
