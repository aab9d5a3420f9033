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

What the app sends and reads stands with the routes, in the area's folder here. After \`npm start\` the stand-in shows both: what
came in on a path, and any answer to whoever has signed in.

\`\`\`
curl localhost:4110/__control/requests -d '{"path":"/mutations"}'
curl localhost:4110/functions/v1/app-auth/login -d '{"identifier":"07701000103","password":"tarvo-2026","device_id":"curl"}'
curl localhost:4110/bootstrap -H 'Authorization: Bearer …'
\`\`\`

Settings of a build name the servers, and [their page](../../docs/settings.md) has the rest of them:

- \`EXPO_PUBLIC_APP_API_URL\`, the app API: all that is not named below, and each \`change\`, which is a type of \`POST /mutations\`.
- \`EXPO_PUBLIC_BACKEND_URL\`, the hosted backend, and \`EXPO_PUBLIC_BACKEND_KEY\`, its public key: \`/functions/…\`, \`/rest/…\`,
  \`/storage/…\`, and each \`table\`.
- \`EXPO_PUBLIC_DOWNLOADS_URL\`, the host of the download page: \`/app-update.json\`.

Begin with "Signing in" and \`GET /bootstrap\`. The bootstrap lists the capabilities, collections and change types that an employee is
served (\`served_capabilities\`, \`served_collections\`, \`supported_mutations\`), and most areas stay hidden without theirs. Each area's
\`capabilities\` here name them.

## Without these nobody gets in

- **The phone number comes as it was typed**, without blanks and in Western digits: \`0770…\` and \`+964770…\` are the same one.
- **The access token is a JWT**: \`sub\` is the \`employee_id\` of the answer, \`aud\` is \`tarvo-app\`, and \`exp\` its end.
- **The sign-in and the bootstrap grant time without a network**: both answers have \`session.offline_grace_until\`, and the bootstrap
  \`server_time\`. Without them the app stays locked, and says that the phone's clock is wrong.
- **An ended token gets 401 \`token_expired\`**, and the app renews it. \`session_revoked\` ends the session for good.
- A browser also needs CORS: \`http/send.ts\` has the headers to allow and to expose.

## Every call

- **Only the servers keep people from what they may not see.** The app merely hides it, and anybody can read the public key out of an
  installed app and ask with a token of their own. So check the caller on every path, and say for every row of a \`table\` and every
  file of a bucket who may read and who may change it. \`shows\` and \`mayWrite\` in the areas' folders here have the stand-in's rules.
- **Types count.** Ids are texts, also where your tables number them; only \`/collect\` numbers its receipts, discounts, returns and
  reports, and \`/field\` its areas and assignments. Figures are numbers, an empty list is \`[]\`, and times have a \`Z\` or an offset.
  A record with another id is left out, and the app says that there is none. A figure that is missing may take its page with it.
- **A change may come twice**, since answers get lost. It is the same one when its body has the same \`client_uuid\` from the same
  employee, or the same \`client_ref\`, **as payments have it**: save it once, and answer the repeat like the first. For what has
  no such key, the app looks before it sends it again.
- **Not every repeat is answered like the first.** \`POST /field/visits\` brings the start, the photos and the end of a visit under
  one \`client_uuid\`: lay each over what is there. \`POST /files\` gets the same \`file_id\` with a new \`upload_url\`. And
  \`POST /mutations\` and a change of the password refuse other content under a known \`client_uuid\`: 400, with the \`reason\`
  \`client_uuid_reused\` in \`details\`.
- \`POST /mutations\` sends \`client_uuid\`, \`type\`, \`payload\`, \`expected_version\` and \`created_at_client\`, and reads \`result\`:
  \`id\`, \`version\`, \`status\` and \`data\` as the collection has them. Without the \`id\` a request stands in the list twice.
- \`GET /sync/…\` answers \`items\` (\`id\`, \`version\`, \`updated_at\`, \`data\`), \`tombstones\` (\`id\`), \`next_cursor\`, \`has_more\` and
  \`epoch\`. The next \`since\` is that cursor. A new \`epoch\`, here and in the bootstrap's \`sync_epochs\`, makes the phone start again.
- Headers: \`apikey\`, \`Authorization: Bearer …\`, and for the app API and the sign-in \`X-Device-Id\`, \`X-Runtime-Version\`,
  \`X-App-Platform\` and \`Accept-Language\`.
- A refusal is JSON: **a code in \`error\`**, and \`details\`. After 400, 403, 404 or 422 the app does not send a \`change\`
  again, unless the code is \`type_not_supported\` or \`module_disabled\`, or a new password is due. After 429 and 5xx it does, and
  after a 403 or 404 without a code: that is some gateway's page.
- A notification goes to the token of \`POST /devices/register\`, with \`kind\` and \`entity_ref\` (\`core/nav/pushData.ts\`) as its data.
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
  '/tasks': 'for everybody: without it, its button leads to Today',
  '/collect/me': 'opens the area, which has no capability',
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
