import { expect, test } from 'vitest';

import { normalizeUrl, resolveUrl } from '../src/core/nav/resolveUrl';
import { ROUTE_MANIFEST } from '../src/core/nav/routeManifest';
import { readRouteFiles, routesOf } from './routeManifest';

test('the list of screens is that of the route tree', () => {
  expect(ROUTE_MANIFEST, 'a route was added, moved or changed: run `npm run routes`').toEqual(
    routesOf(readRouteFiles()),
  );
});

test('a screen of the tabs is in one of them: directly below, it would be a tab of its own', () => {
  const lost = ROUTE_MANIFEST.filter(({ groups, tab }) => groups[0] === '(app)' && tab === null);
  expect(lost.map(({ name }) => name)).toEqual([]);
});

const LINKS = import.meta.glob<Record<string, unknown>>('../src/features/*/links.ts', { eager: true });

test('every page that an area names is there, and is not taken for the id of another one', () => {
  const named = Object.values(LINKS).flatMap((links) => Object.entries(links));
  const lost = named.flatMap(([name, path]) => {
    if (typeof path === 'string' && name.endsWith('_PATH'))
      return resolveUrl(path)?.url === normalizeUrl(path) ? [] : `${name} ${path}`;
    if (typeof path !== 'function' || !name.endsWith('Path')) return [];
    const made: string | null = path(...Array(path.length).fill('1'));
    return made === null || resolveUrl(made) ? [] : `${name} ${made}`;
  });
  expect(named.length).toBeGreaterThan(200);
  expect(lost).toEqual([]);
});

test('a file tells its copies, its guard and what it does with the dock', () => {
  const routes = routesOf(
    new Map([
      ['_layout.tsx', ''],
      ['+not-found.tsx', ''],
      ['dev/kit.tsx', ''],
      ['lock.tsx', ''],
      ['(app)/(inbox,today)/approvals/[type]/[id].tsx', "export const dockMode = 'task';"],
      ['(app)/(today)/index.tsx', ''],
      ['(app)/(services)/field/_layout.tsx', "import { FieldRouteStack } from '@/ui/page/guard/FieldRouteStack';"],
      ['(app)/(services)/field/visits.tsx', ''],
    ]),
  );
  const told = routes.map(({ name, url, tab, alias, guarded, dockMode }) =>
    [name, url, tab, alias && 'alias', guarded && 'guarded', dockMode].filter(Boolean).join(' '),
  );
  expect(told).toEqual([
    'lock /lock none',
    '(app)/(today)/approvals/[type]/[id] /approvals/[type]/[id] today task',
    '(app)/(today)/index / today visible',
    '(app)/(services)/field/visits /field/visits services guarded visible',
    '(app)/(inbox)/approvals/[type]/[id] /approvals/[type]/[id] inbox alias task',
  ]);
});
