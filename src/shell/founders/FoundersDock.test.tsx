import { fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test } from 'vitest';

import { FoundersDock } from './FoundersDock';
import type { TabRoute } from './tabs';

const tab = (name: string, state?: TabRoute['state']): TabRoute => ({ name, key: name, state });
/**
 * The assistant's stack is at index 1, one page deep, so there is something to pop. The alert is a
 * route without a tab of its own.
 */
const ALL = [
  tab('index'),
  tab('reports'),
  tab('ask', { key: 'ask-stack', index: 1 }),
  tab('tasks'),
  tab('me'),
  tab('alert/[id]'),
];

function draw(shown: string, routes = ALL) {
  const done: string[] = [];
  const navigation = {
    // Nothing prevents the press, so navigation goes ahead.
    emit: () => ({ defaultPrevented: false }),
    navigate: (name: string) => void done.push(`to ${name}`),
    dispatch: ({ type, target }: { type: string; target: string }) => void done.push(`${type} ${target}`),
  };
  const index = routes.findIndex(({ name }) => name === shown);
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <FoundersDock state={{ index, routes }} navigation={navigation} />
    </SafeAreaInsetsContext>,
  );
  const tabs = screen.getAllByRole('tab');
  return { done, tabs, chosen: tabs.findIndex((each) => each.getAttribute('aria-selected') === 'true') };
}

test('an alert belongs to Today, and a press leads back to the board', () => {
  const { done, tabs, chosen } = draw('alert/[id]');
  fireEvent.click(tabs[0] as HTMLElement);
  expect([chosen, done]).toEqual([0, ['to index']]);
});

test('coming from another tab, the assistant opens at its first page', () => {
  const from = draw('tasks');
  fireEvent.click(from.tabs[2] as HTMLElement);
  // The order matters: the stack is popped before its tab is shown.
  expect(from.done).toEqual(['POP_TO_TOP ask-stack', 'to ask']);
});

test('a press on the tab in view leaves its thread open', () => {
  const { done, tabs, chosen } = draw('ask');
  fireEvent.click(tabs[2] as HTMLElement);
  expect([chosen, done]).toEqual([2, []]);
});

test('a tab without a page is not there', () => {
  // Only the routes of tasks and me are passed, so two tabs remain.
  expect(draw('me', ALL.slice(3, 5)).tabs).toHaveLength(2);
});
