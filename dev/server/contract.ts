import { writeFileSync } from 'node:fs';
import path from 'node:path';

import { COLLECTIONS } from '@/core/storage/collections';

import type { Area } from './area';
import { areas } from './areas';
import { by } from './company/by';
import { createState } from './createState';
import { tablesOf } from './hosted/tables';

export const CONTRACT_FILE = path.join(import.meta.dirname, 'CONTRACT.md');

const START = `# What the app asks of its servers

For whoever connects real servers: every path, table and change type that the app uses. \`npm run contract\` writes this page from the
stand-in's areas.

**⚠ is the app's own assumption**: no real server has confirmed it, so check it against yours first.

- **⚠ name**: the app made up the name, and with it all that is sent and answered there.
- **⚠ fields**: the name is known, but some fields, values or methods are made up.

What the app sends and reads stands with the routes, in the area's folder here. Settings of a build name the servers, and
[their page](../../docs/settings.md) has the rest of them:

- \`EXPO_PUBLIC_APP_API_URL\`, the app API: all that is not named below, and each \`change\`, which is a type of \`POST /mutations\`.
- \`EXPO_PUBLIC_BACKEND_URL\`, the hosted backend, and \`EXPO_PUBLIC_BACKEND_KEY\`, its public key: \`/functions/…\`, \`/rest/…\`,
  \`/storage/…\`, and each \`table\`.
- \`EXPO_PUBLIC_DOWNLOADS_URL\`, the host of the download page: \`/app-update.json\`.

Begin with "Signing in" and \`GET /bootstrap\`. The bootstrap lists the capabilities, collections and change types that an employee is
served, and most areas stay hidden without theirs. Each area's \`capabilities\` here name them.
`;

/** The headings in their order, each with the areas below it. */
const CHAPTERS: Readonly<Record<string, readonly string[]>> = {
  'Signing in': ['auth'],
  'Every area': ['core', 'hosted', 'map'],
  Inbox: ['inbox'],
  Requests: ['requests', 'rq', 'papers'],
  'Profile and settings': ['me'],
  'Directory and card': ['directory'],
  'Pay and documents': ['payroll'],
  'News and events': ['news', 'events', 'activities'],
  Field: ['field'],
  Sales: ['sales'],
  'Scores and targets': ['kpi', 'targets'],
  Reports: ['reports'],
  'Debts and receipts': ['collect'],
  Purchasing: ['purchasing'],
  'Design requests': ['design'],
  'Social posts': ['social'],
  Training: ['training'],
  'Tasks, rules and reviews': ['tasks', 'team', 'review360'],
  'HR console': ['hr'],
  Founders: ['founders'],
  Development: ['print'],
};

function chapterOf({ name }: Area): string {
  const found = Object.entries(CHAPTERS).find(([, names]) => names.includes(name));
  if (!found) throw new Error(`"${name}" has no heading in contract.ts`);
  return found[0];
}

/** Where a real server is free. */
const REMARKS: Readonly<Record<string, string>> = {
  '/storage/v1/upload/:key': 'by the link of an answer',
  '/storage/v1/download/:key': 'by the link of an answer',
  '/storage/v1/object/sign/:object*': 'by the link of an answer',
  '/storage/v1/object/public/:bucket/:path*': 'buckets app-guide, brand-assets',
  '/storage/v1/object/:bucket/:path*': 'buckets visit-photos, visit-audio, voice-notes, bonus-photos',
  '/tiles/:z/:x/:y': 'EXPO_PUBLIC_MAP_TILES_URL',
  '/map-library/:file': 'EXPO_PUBLIC_MAP_LIBRARY_URL',
  '/print': 'only from a browser',
  '/printer/jobs': 'only from a browser',
  '/printer/last.svg': 'only from a browser',
};

/** One "*" stands for any text. As in a .gitignore, the last pattern that fits decides, and "!" takes a name out again. */
function fits(name: string, patterns: readonly string[] = []): boolean {
  const last = patterns.findLast((pattern) => {
    const [start = '', end] = pattern.replace('!', '').split('*');
    return end === undefined ? name === start : name.startsWith(start) && name.endsWith(end);
  });
  return last !== undefined && !last.startsWith('!');
}

function markOf(name: string, { assumed }: Area): string {
  if (fits(name, assumed?.names)) return '⚠ name';
  return fits(name, assumed?.fields) ? '⚠ fields' : (REMARKS[name] ?? '');
}

interface Asked {
  readonly name: string;
  /** Its methods, or what else it is. */
  readonly how: string;
}

/** What each area asks for. */
function askedByArea(): Map<Area, Asked[]> {
  const tables = new Map<Area, Asked[]>();
  // an area's tables are those that were not there before it seeded its own
  const watched = areas.map((area): Area => ({
    ...area,
    seed(state) {
      const known = new Set(tablesOf(state).keys());
      area.seed?.(state);
      const own = [...tablesOf(state).keys()].filter((name) => !known.has(name));
      tables.set(
        area,
        own.map((name) => ({ name: `/rest/v1/${name}`, how: 'table' })),
      );
    },
  }));
  const people = [...createState(watched, Date.now, 1).people.values()];
  return new Map(
    areas.map((area) => {
      const served = new Set(people.flatMap((person) => area.collections?.(person) ?? []));
      return [
        area,
        [
          ...(area.routes ?? []).map(({ method, path: name }) => ({ name, how: method })),
          ...COLLECTIONS.filter((name) => served.has(name)).map((name) => ({ name: `/sync/${name}`, how: 'GET' })),
          ...Object.keys({ ...area.rpcs, ...area.readingRpcs }).map((name) => ({
            name: `/rest/v1/rpc/${name}`,
            how: 'POST',
          })),
          ...(tables.get(area) ?? []),
          ...Object.keys(area.mutations ?? {}).map((name) => ({ name, how: 'change' })),
        ],
      ];
    }),
  );
}

const ORDER = ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'];

/** One line a name, in columns. Change types come last. */
function linesOf(asked: readonly (Asked & { readonly mark: string })[]): string {
  const rows = [...by(asked, ({ name }) => name)]
    .map(([name, all]) => {
      const how = all.map((each) => each.how).toSorted((a, b) => ORDER.indexOf(a) - ORDER.indexOf(b));
      return [how.join(' '), name, all.find(({ mark }) => mark)?.mark ?? ''] as const;
    })
    .toSorted(([a, one], [b, other]) => Number(a === 'change') - Number(b === 'change') || (one < other ? -1 : 1));
  const widthOf = (column: 0 | 1) => Math.max(...rows.map((row) => row[column].length));
  const [wide, long] = [widthOf(0), widthOf(1)];
  return rows.map(([how, name, mark]) => `${how.padEnd(wide)}  ${name.padEnd(long)}  ${mark}`.trimEnd()).join('\n');
}

/** Everything but the GETs and the outbox's changes, by area: `POST /collect/claims`, or `table /rest/v1/events`. */
export const askedWrites = (): readonly (readonly [area: string, write: string])[] =>
  [...askedByArea()].flatMap(([{ name: area }, own]) =>
    own.flatMap(({ name, how }) => (how === 'GET' || how === 'change' ? [] : [[area, `${how} ${name}`] as const])),
  );

/** The page, and marks that name nothing an area has. */
export function contractOf(): { text: string; lost: string[] } {
  const asked = askedByArea();
  const all = [...asked].flatMap(([area, own]) =>
    own.map((each) => ({ ...each, chapter: chapterOf(area), mark: markOf(each.name, area) })),
  );
  const chapters = Object.keys(CHAPTERS).map((title) => {
    const lines = linesOf(all.filter(({ chapter }) => chapter === title));
    return `\n## ${title}\n\n\`\`\`\n${lines}\n\`\`\`\n`;
  });
  const lost = [...asked].flatMap(([{ assumed = {} }, own]) =>
    [...(assumed.names ?? []), ...(assumed.fields ?? [])].filter(
      (pattern) => !own.some(({ name }) => fits(name, [pattern.replace('!', '')])),
    ),
  );
  const free = Object.keys(REMARKS).filter((remarked) => !all.some(({ name }) => name === remarked));
  return { text: START + chapters.join(''), lost: [...lost, ...free] };
}

if (process.argv[1] === import.meta.filename) writeFileSync(CONTRACT_FILE, contractOf().text);
