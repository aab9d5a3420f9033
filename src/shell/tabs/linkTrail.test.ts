import { CommonActions } from 'expo-router/build/react-navigation/routers';
import { TabRouter } from 'expo-router/build/react-navigation/routers/TabRouter';
import { expect, test } from 'vitest';

import { noteTabLink } from '@/core/nav/tabReturn';

import { withLinkTrail } from './linkTrail';

const routeNames = ['(today)', '(services)', '(inbox)'];
const options = { routeNames, routeParamList: {}, routeGetIdList: {} };

function tabs() {
  const plain = TabRouter({ initialRouteName: '(today)', backBehavior: 'initialRoute' });
  const router = { ...plain, ...withLinkTrail(plain) };
  let state = router.getInitialState(options);
  const run = (action: ReturnType<typeof CommonActions.navigate | typeof CommonActions.goBack>) => {
    const next = router.getStateForAction(state, action, options);
    if (next) state = router.getRehydratedState(next, options);
    return state.routes[state.index]!;
  };
  return {
    choose: (name: string) => run(CommonActions.navigate(name)).name,
    link(name: string, params?: object) {
      noteTabLink({ group: name, opensPage: true });
      const { params: given } = run(CommonActions.navigate(name, params));
      noteTabLink(null);
      return given;
    },
    back: () => run(CommonActions.goBack()).name,
  };
}

test('back follows the links from tab to tab, and from a tab of the dock leads to Today', () => {
  const { choose, link, back } = tabs();
  choose('(services)');
  link('(inbox)');
  expect([back(), back()]).toEqual(['(services)', '(today)']);
  link('(services)');
  choose('(inbox)');
  expect(back()).toBe('(today)');
});

test("a linked page lies on its tab's first page, and on no other page of its area", () => {
  const page = { screen: 'flag', initial: false, params: { id: '7', initial: false } };
  expect(tabs().link('(services)', { screen: 'field', initial: false, params: page })).toEqual({
    screen: 'field',
    initial: false,
    params: { screen: 'flag', params: { id: '7' } },
  });
});
