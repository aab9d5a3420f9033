import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import type { HubRow } from '../hubRow';
import type { HubModel } from '../model/hubVM';
import { searchHub } from '../model/searchHub';
import { ServicesHub } from './ServicesHub';

const row = (key: string): HubRow => ({ key, title: key, icon: 'doc', tone: 'blue', meta: null, target: `/${key}` });
const HUB: HubModel = {
  header: { greeting: null, title: 'Services', initials: 'S', photoId: null, photoV: null, photoUrl: null },
  banner: null,
  mostUsed: 'Most used',
  bento: { big: null, small: [{ card: row('payslips'), badge: 3 }] },
  chips: [
    { key: 'all', label: 'All' },
    { key: 'field', label: 'Team' },
    { key: 'company', label: 'Company' },
  ],
  groups: [
    { key: 'my_team', title: 'My team', cards: [row('approvals'), row('visits')] },
    { key: 'company', title: 'The company', cards: [row('news')] },
  ],
};
const services = () => screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'));

test('a chosen chip narrows the groups, gives way to a search and is back after it', () => {
  const onOpen = vi.fn();
  const page = (query: string) => <ServicesHub vm={searchHub(HUB, query)} onOpen={onOpen} />;
  const { rerender } = render(page(''));
  expect(services()).toEqual(['payslips, 3', 'approvals', 'visits', 'news']);
  fireEvent.click(screen.getByRole('tab', { name: 'Company' }));
  expect(services()).toEqual(['payslips, 3', 'news']);
  rerender(page('vis'));
  expect(services()).toEqual(['visits']);
  fireEvent.click(screen.getByRole('button', { name: 'visits' }));
  expect(onOpen).toHaveBeenCalledExactlyOnceWith('/visits');
  rerender(page(''));
  expect(services()).toEqual(['payslips, 3', 'news']);
});
