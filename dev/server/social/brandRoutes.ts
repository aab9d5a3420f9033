/*
 * Answers the desk's brand requests: the brand list with post counts, hiding a brand, and the
 * library of saved tags, hashtags and mentions. Hidden brands and library records live per state,
 * so two states do not share them. The FIELDS table drives both the library answer and the routes
 * that save to it, while hashtags and mentions can also be deleted.
 */
import { randomUUID } from 'node:crypto';

import { type Ask, type Json, perState, type State } from '../area';
import { refuse, refuseFields } from '../http/refuse';
import { BRANDS, CARDEVA, GASTERA, type Person } from '../people';
import { accountsOf } from './accounts';
import { postsOf } from './posts';
import { socialRoute } from './socialRoute';

/** "<employee>/<brand>": each hides brands for herself alone. */
const hiddenOf = perState(() => new Set<string>());

/**
 * Each record is copied into a new object with a random id, so callers can't rely on fixed ids for
 * the sample records.
 */
const saved = (brand: string, ...records: Json[]) =>
  records.map((record) => Object.assign({ id: randomUUID(), brand_id: brand }, record));

const savedOf = perState((): Record<'tag' | 'hashtag' | 'mention', Json[]> => ({
  tag: [...saved(CARDEVA.id, { name: 'توعية' }, { name: 'Launch' }), ...saved(GASTERA.id, { name: 'نصائح' })],
  hashtag: [...saved(CARDEVA.id, { tag: 'صحة_القلب' }, { tag: 'Cardeva' }), ...saved(GASTERA.id, { tag: 'Gastera' })],
  mention: saved(
    CARDEVA.id,
    { platform: 'instagram', handle: 'cardeva.iq' },
    { platform: 'facebook', handle: 'CardevaIraq' },
  ),
}));

/**
 * Gives the brand back so that the check can sit inside a larger expression. A brand whose set of
 * pages is empty still counts as known, because the map is asked for the key and not for pages.
 */
const known = (state: State, brand: string) => (accountsOf(state).has(brand) ? brand : refuse(404, 'not_found'));

/**
 * Hidden brands stay in the list with a flag, and hidden_count is taken from those flags. Counts
 * cover four statuses, with 0 where no post matches; a cancelled post is in none of them.
 */
function brandsFor(state: State, person: Person) {
  const posts = postsOf(state);
  const brands = BRANDS.map(({ id, name }) => ({
    brand_id: id,
    name,
    code: name.en.slice(0, 4).toLowerCase(),
    avatar_url: null,
    facebook: accountsOf(state).get(id)?.has('facebook'),
    instagram: accountsOf(state).get(id)?.has('instagram'),
    hidden: hiddenOf(state).has(`${person.id}/${id}`),
    counts: Object.fromEntries(
      ['scheduled', 'publishing', 'published', 'failed'].map((status) => [
        status,
        posts.filter((post) => post.brand === id && post.status === status).length,
      ]),
    ),
  }));
  return { brands, hidden_count: brands.filter(({ hidden }) => hidden).length };
}

/** One that is there already is given again. */
function save({ state, body }: Ask, records: Json[], own: readonly string[]): Json {
  // A field of spaces alone is refused as empty, but an accepted value is stored and compared
  // untrimmed, so "Launch" and " Launch" become two records.
  const fields = ['brand_id', ...own];
  const empty = fields.filter((field) => typeof body[field] !== 'string' || !body[field].trim());
  if (empty.length > 0) refuseFields(empty.map((field) => ({ field, code: 'required' })));
  known(state, String(body['brand_id']));
  // A match needs the brand and each own field to be equal: the same handle on another platform is
  // a new record.
  const old = records.find((record) => fields.every((field) => record[field] === body[field]));
  if (old) return old;
  const record = { id: randomUUID(), ...Object.fromEntries(fields.map((field) => [field, body[field]])) };
  records.push(record);
  return record;
}

/**
 * The kind plus "s" gives both the path and the library key, so "tag" is saved at /social/tags and
 * listed under "tags". The fields beside it are required, and together with the brand they decide
 * what counts as a duplicate.
 */
const FIELDS = [
  ['tag', ['name']],
  ['hashtag', ['tag']],
  ['mention', ['platform', 'handle']],
] as const;

export const brandRoutes = [
  socialRoute('GET', '/social/brands', ({ state, caller }) => ({ body: brandsFor(state, caller.person) })),
  ...['POST', 'DELETE'].map((method) =>
    socialRoute(method, '/social/brands/:id/hide', ({ state, caller }, { id }) => {
      const hidden = method === 'POST';
      // The key is built first, so an unknown brand is refused before the set changes. Repeating
      // either method leaves the set as it was.
      hiddenOf(state)[hidden ? 'add' : 'delete'](`${caller.person.id}/${known(state, id)}`);
      return { body: { hidden } };
    }),
  ),
  socialRoute('GET', '/social/brands/:id/library', ({ state }, { id }) => ({
    body: Object.fromEntries(
      FIELDS.map(([kind]) => [`${kind}s`, savedOf(state)[kind].filter((record) => record['brand_id'] === id)]),
    ),
  })),
  ...FIELDS.map(([kind, fields]) =>
    socialRoute('POST', `/social/${kind}s`, (ask) => ({
      body: { [kind]: save(ask, savedOf(ask.state)[kind], fields) },
    })),
  ),
  ...(['hashtag', 'mention'] as const).map((kind) =>
    socialRoute('DELETE', `/social/${kind}s/:id`, ({ state }, { id }) => {
      // The list is replaced, not changed in place, so handlers must read it from savedOf on each
      // request. An id that matches nothing still gets 204.
      savedOf(state)[kind] = savedOf(state)[kind].filter((record) => record['id'] !== id);
      return { status: 204 };
    }),
  ),
];
