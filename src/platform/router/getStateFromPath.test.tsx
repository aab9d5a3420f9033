import { getStateFromPath as routersOwn } from 'expo-router/build/fork/getStateFromPath';
import { getReactNavigationConfig } from 'expo-router/build/getReactNavigationConfig';
import { getRoutes } from 'expo-router/build/getRoutes';
import { expect, test } from 'vitest';

import { getStateFromPath } from './getStateFromPath';

/** Every route file of the app, without loading one. */
const files = Object.keys(import.meta.glob('/src/app/**/*.tsx')).map((file) => file.replace('/src/app/', './'));

function screensOfTheApp() {
  const load = Object.assign(() => ({ default: () => null }), { keys: () => files, resolve: String, id: 'app' });
  const tree = getRoutes(load, { ignoreEntryPoints: true, platform: 'android' });
  if (!tree) throw new Error('no routes');
  return getReactNavigationConfig(tree, true) as unknown as Parameters<typeof getStateFromPath>[1];
}

test('every address leads where the router alone would lead, from every tab', () => {
  const options = screensOfTheApp();
  const addresses = files.map((file) => file.replace(/^\.|(\/index)?\.tsx$/g, '').replaceAll(/\[[^\]]+\]/g, '7a'));
  const inTabs = addresses.filter((address) => /^\/\(app\)\/\(\w+\)\/[^/]+$/.test(address));
  const open = addresses.map((address) => address.replaceAll(/\/\([^/]+\)/g, '') || '/');
  const from = [[], ['(app)', '(today)'], ['(app)', '(services)', 'collect', '(tabs)'], ['(tasks)']];
  for (const [at, address] of ['/nowhere/at/all', '/leave/new?type=sick#top', ...inTabs, ...new Set(open)].entries()) {
    const segments = from[at % from.length];
    expect(getStateFromPath(address, options, segments), address).toEqual(routersOwn(address, options, segments));
  }
});
