// `npm run routes`: writes the list of the app's screens from the files of the route tree.
import { execFileSync } from 'node:child_process';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';

import { routeEntry, type RouteManifestEntry } from '../src/core/nav/routeEntry';

const ROOT = path.join(import.meta.dirname, '..');
const ROUTES = path.join(ROOT, 'src/app');
const MANIFEST = path.join(ROOT, 'src/core/nav/routeManifest.ts');

/** In the order of the dock: of a screen that several tabs share, the first copy is the main one. */
const TAB_ORDER = ['today', 'services', 'myday', 'inbox', 'me'];

/** File names, relative to the route tree, with their texts. */
export type RouteFiles = ReadonlyMap<string, string>;

export function readRouteFiles(): RouteFiles {
  const names = readdirSync(ROUTES, { recursive: true, encoding: 'utf8' }).filter((name) => name.endsWith('.tsx'));
  return new Map(names.map((name) => [name.replaceAll(path.sep, '/'), readFileSync(path.join(ROUTES, name), 'utf8')]));
}

/** One file may stand for a screen in several tabs: `(today,inbox)/approvals` is `(today)/approvals` and `(inbox)/approvals`. */
function copiesOf(name: string): string[] {
  const [list, inside] = /\(([^()]*,[^()]*)\)/.exec(name) ?? [];
  if (!list || !inside) return [name];
  return inside.split(',').flatMap((group) => copiesOf(name.replace(list, `(${group.trim()})`)));
}

const isScreen = (name: string) => !/(^|\/)(_layout|\+)[^/]*$/.test(name) && !/\.(web|native|android)$/.test(name);
/** The development pages are not in a release. */
const isReleased = (name: string) => !name.startsWith('dev/');

const DOCK_MODE = /^export const dockMode = '(\w+)';$/m;
/** A guard of the file itself, or the layout of the groups for field work. */
const sendsAway = (text = '') => /'@\/ui\/page\/guard\/|\bCrmGroupLayout\b/.test(text);

export function routesOf(files: RouteFiles): readonly RouteManifestEntry[] {
  const found = [...files].flatMap(([file, text]) =>
    copiesOf(file.replace(/\.tsx$/, '')).map((name) => ({ name, text })),
  );
  const texts = new Map(found.map(({ name, text }) => [name, text]));

  function isGuarded(name: string): boolean {
    const folders = name.split('/').map((_, depth, all) => all.slice(0, depth).join('/'));
    const layouts = folders.map((folder) => texts.get(path.posix.join(folder, '_layout')));
    return [texts.get(name), ...layouts].some(sendsAway);
  }
  const orderOf = (name: string) => TAB_ORDER.indexOf(routeEntry(name).tab ?? '');

  const seen = new Set<string>();
  return found
    .filter(({ name }) => isScreen(name) && isReleased(name))
    .toSorted((a, b) => orderOf(a.name) - orderOf(b.name) || (a.name < b.name ? -1 : 1))
    .map(({ name, text }) => {
      const { groups, url, dockMode } = routeEntry(name);
      const screen = `${groups[0]} ${url}`;
      const alias = seen.has(screen);
      seen.add(screen);
      const [, declared = dockMode] = DOCK_MODE.exec(text) ?? [];
      return routeEntry(name, { alias, guarded: isGuarded(name), dockMode: declared });
    });
}

/** Only what the name does not tell. */
function lineOf(entry: RouteManifestEntry): string {
  const plain = routeEntry(entry.name);
  const facts = (['alias', 'guarded', 'dockMode'] as const).filter((fact) => entry[fact] !== plain[fact]);
  const rest = facts.map((fact) => `${fact}: ${JSON.stringify(entry[fact])}`).join(', ');
  return `  routeEntry(${JSON.stringify(entry.name)}${rest && `, { ${rest} }`}),`;
}

const textOf = (entries: readonly RouteManifestEntry[]) => `// written by \`npm run routes\`
import { routeEntry } from './routeEntry';

/** Every screen of the app. */
export const ROUTE_MANIFEST = [
${entries.map(lineOf).join('\n')}
];
`;

if (process.argv[1] === import.meta.filename) {
  const entries = routesOf(readRouteFiles());
  writeFileSync(MANIFEST, textOf(entries));
  execFileSync(path.join(ROOT, 'node_modules/.bin/oxfmt'), [MANIFEST]);
  console.log(`${entries.length} screens in ${path.relative(ROOT, MANIFEST)}`);
}
