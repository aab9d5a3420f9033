import { act, fireEvent, render, screen } from '@testing-library/react';
import { router } from 'expo-router';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { queryClient } from '@/core/storage/queryCache';

import { COLLECT_QUERY_ROOT } from '../data/cachedRead';
import { DiscountsCard, ReportsCard, ReturnsCard } from './InboxCards';

beforeAll(() => lendTexts());
afterEach(() => {
  act(() => queryClient.clear());
  vi.restoreAllMocks();
});

const mine = ['pending_cm', 'pending_owner', 'open', 'escalated', 'escalated', 'pending', 'approved'].map(
  (status, id) => ({ id, status }),
);

test.each([
  ['returns', ReturnsCard, 'Returns', 2],
  ['reports', ReportsCard, 'Payment reports', 3],
  ['discounts', DiscountsCard, 'Discount requests', 1],
])('the card of %s counts its own statuses and opens its list', (name, Card, title, count) => {
  const push = vi.spyOn(router, 'push').mockReturnValue(undefined);
  queryClient.setQueryData([COLLECT_QUERY_ROOT, name, `/collect/${name}`], { waiting: null, mine: [...mine, 'odd'] });
  render(<Card ctx={viewContext(0, 'en')} />);
  const card = screen.getByRole('button', { name: new RegExp(`^${title},`) });
  expect(card.textContent).toContain(`\u2068${count}\u2069`);
  fireEvent.click(card);
  expect(push.mock.calls.map(([path]) => path)).toEqual([`/collect/${name}`]);
});
