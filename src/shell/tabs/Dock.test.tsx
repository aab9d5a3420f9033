import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, expect, test } from 'vitest';

import { setEntitlements } from '@/core/session/entitlements';
import { useAuthStore } from '@/core/session/sessionStore';
import { queryClient } from '@/core/storage/queryCache';
import { screenReader } from '@/platform/screen-reader/screenReader';
import type { MemoryScreenReader } from '@/platform/screen-reader/screenReader.node';

import { Dock } from './Dock';
import { NO_BADGE } from './tabBadges';

const routes = ['(today)', '(services)', '(myday)', '(inbox)', '(me)'].map((name) => ({ name, key: name }));

function createNavigation() {
  const went: string[] = [];
  return {
    went,
    prevents: false,
    emit() {
      return { defaultPrevented: this.prevents };
    },
    navigate: (name: string) => void went.push(name),
    goBack: () => void went.push('back'),
    preload: () => undefined,
  };
}

function draw(index: number, navigation = createNavigation()) {
  return (
    <SafeAreaInsetsContext value={{ top: 24, bottom: 24, left: 0, right: 0 }}>
      <Dock state={{ index, routes }} navigation={navigation} inboxBadge={NO_BADGE} approvalsBadge={NO_BADGE} />
    </SafeAreaInsetsContext>
  );
}

const tabs = () => screen.getAllByRole('tab');
const selected = () => tabs().filter((tab) => tab.getAttribute('aria-selected') === 'true').length;

afterEach(() =>
  act(() => {
    queryClient.clear();
    setEntitlements([]);
    useAuthStore.setState(useAuthStore.getInitialState(), true);
  }),
);

test('people in the field have a tab more, which nobody else sees as chosen', () => {
  const { rerender } = render(draw(2));
  expect([tabs().length, selected()]).toEqual([4, 0]);
  act(() => {
    queryClient.setQueryData(['field-role', '7'], { is_field: true, manages_team: false });
    setEntitlements(['crm']);
    useAuthStore.setState({ user: { id: '7', role: 'rep' } as never });
  });
  rerender(draw(2));
  expect([tabs().length, selected()]).toEqual([5, 1]);
});

test('a press leads to another tab, and the screen reader hears where', () => {
  const navigation = createNavigation();
  const { said } = screenReader as MemoryScreenReader;
  said.length = 0;
  const { rerender } = render(draw(0, navigation));
  for (const tab of tabs()) fireEvent.click(tab);
  expect(navigation.went).toEqual(['(services)', '(inbox)', '(me)']);
  navigation.prevents = true;
  fireEvent.click(tabs()[1] as HTMLElement);
  expect(navigation.went).toHaveLength(3);
  for (const index of [0, 3, 2, 0]) rerender(draw(index, navigation));
  expect(said).toEqual(['common.inbox', 'common.today']);
});
