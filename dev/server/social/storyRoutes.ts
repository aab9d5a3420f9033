/*
 * Serves story collections: queues of images that go out on chosen weekdays, one per run.
 * Collections live in one map per state, and handlers change those objects in place. Settings from
 * a request pass through settingsIn before they are stored, and a run goes through runNow, which
 * records its result and moves the queue on. view, runView and detail shape the answers and keep
 * the internal fields out of them.
 */
import { randomUUID } from 'node:crypto';

import { weekdayOf } from '../../../src/core/format/days';
import { type Ask, type Json, perState, type State } from '../area';
import { once } from '../http/once';
import { fault, refuse, refuseFields } from '../http/refuse';
import { CARDEVA, GASTERA } from '../people';
import { dayAt, momentAt } from '../sampleTime';
import { accountsOf, arePlatformsOf, listIn, type Platform, platformsIn } from './accounts';
import { fileAt, publicUrl, sampleImage } from './media';
import { REFUSAL, takeOutcome } from './posts';
import { socialRoute } from './socialRoute';

interface Collection {
  readonly id: string;
  readonly brand_id: string;
  name: string;
  platforms: Platform[];
  schedule_days: number[];
  time: string;
  is_active: boolean;
  stories: { readonly id: string; readonly file: string }[];
  /** How many stories have gone out: the queue goes round. */
  turns: number;
  /**
   * Newest first: runNow takes the first entry as the latest run.
   */
  runs: readonly Run[];
}
type Run = { readonly id: string; readonly at: number; readonly posted: Platform[]; readonly failed: Platform[] };

const RUN_GAP_MS = 5 * 60_000;

/**
 * Two samples, one active with a past and one switched off without runs. The past runs are placed
 * on days on which the schedule really falls.
 */
export const collectionsOf = perState((state) => {
  const stories = (...images: number[]) => images.map((n) => ({ id: randomUUID(), file: sampleImage(n) }));
  const days = [0, 2, 4];
  // The shifts go back from yesterday, so the first hit is the latest scheduled day. If today is
  // weekday 5, yesterday is 4 and three days ago is 2, which gives -1 and -3.
  const [last = -1, before = -3] = [-1, -2, -3, -4, -5, -6, -7].filter((shift) =>
    days.includes(weekdayOf(dayAt(state, shift))),
  );
  const samples: Collection[] = [
    {
      id: 'sc-cardeva',
      brand_id: CARDEVA.id,
      name: 'نصائح القلب',
      platforms: ['facebook', 'instagram'],
      schedule_days: days,
      time: '09:00',
      is_active: true,
      stories: stories(0, 1, 2),
      turns: 1,
      runs: [
        { id: 'run-2', at: momentAt(state, last, '09:00'), posted: ['facebook'], failed: ['instagram'] },
        { id: 'run-1', at: momentAt(state, before, '09:00'), posted: ['facebook', 'instagram'], failed: [] },
      ],
    },
    {
      id: 'sc-gastera',
      brand_id: GASTERA.id,
      name: 'Gastera evenings',
      platforms: ['facebook', 'instagram'],
      schedule_days: [0, 1, 2, 3, 4, 5, 6],
      time: '20:30',
      is_active: false,
      stories: stories(1),
      turns: 0,
      runs: [],
    },
  ];
  return new Map(samples.map((collection) => [collection.id, collection]));
});

/**
 * refuse ends the request here, so callers get a collection that exists and need no check of their
 * own.
 */
const collectionOf = (state: State, id: string) => collectionsOf(state).get(id) ?? refuse(404, 'not_found');

/**
 * Turns and runs are taken out by name so that they don't slip into the answer with the rest; the
 * stories shrink to their number.
 */
const view = ({ stories, turns: _turns, runs: _runs, ...collection }: Collection) => ({
  ...collection,
  story_count: stories.length,
});

/**
 * Posted on facebook and failed on instagram gives partial. A failure counts as failed only when
 * nothing was posted.
 */
const runView = ({ id, at, posted, failed }: Run) => ({
  id,
  ran_at: new Date(at).toISOString(),
  status: failed.length === 0 ? 'success' : posted.length === 0 ? 'failed' : 'partial',
  facebook: {
    permalink: posted.includes('facebook') ? `https://facebook.example/stories/${id}` : null,
    error: failed.includes('facebook') ? REFUSAL : null,
  },
  instagram: { error: failed.includes('instagram') ? REFUSAL : null },
});

/**
 * The remainder makes the queue go round: with three stories, turn 1 marks the second and turn 3
 * the first again. It also stays in range after a story is deleted. An empty list has nothing to
 * mark.
 */
const detail = (ask: Ask, collection: Collection) => ({
  collection: view(collection),
  stories: collection.stories.map(({ id, file }, at, all) => ({
    id,
    image_url: publicUrl(ask, file),
    is_next: at === collection.turns % all.length,
  })),
  runs: collection.runs.map(runView),
});

/** The settings of `body`, laid over those of the collection as it was. */
function settingsIn(state: State, body: Json, before?: Collection) {
  // For a new collection before is undefined and spreads to nothing, so the body alone counts. For
  // a change, fields left out of the body keep their old value.
  const given: Json = { ...before, ...body };
  // An existing collection keeps its brand, whatever the body says.
  const brand = before?.brand_id ?? String(body['brand_id']);
  // Built field by field, so an id, stories or runs in the body don't get through. The weekdays
  // come out sorted and without duplicates: [4, 0, 4] becomes [0, 4].
  const settings = {
    brand_id: brand,
    name: typeof given['name'] === 'string' ? given['name'].trim() : '',
    platforms: platformsIn(given['platforms']),
    schedule_days: [0, 1, 2, 3, 4, 5, 6].filter((day) => listIn(given['schedule_days']).includes(day)),
    time: String(given['time']),
    is_active: given['is_active'] !== false,
  };
  // Gathered before refusing, so that a form can show its faults together. The time needs two
  // digits for the hour: "09:00" passes, "9:00" and "24:00" don't, and a missing one has become
  // the text "undefined" and fails too.
  const faults = [
    ...fault(!accountsOf(state).has(brand), 'brand_id', 'unknown'),
    ...fault(!settings.name, 'name', 'required'),
    ...fault(!arePlatformsOf(state, brand, settings.platforms, before?.platforms), 'platforms', 'no_account'),
    ...fault(settings.schedule_days.length === 0, 'schedule_days', 'required'),
    ...fault(!/^([01]\d|2[0-3]):[0-5]\d$/.test(settings.time), 'time', 'invalid'),
  ];
  return faults.length > 0 ? refuseFields(faults) : settings;
}

/**
 * Both refusals come before any platform is asked, so a refused run uses up no forced outcome and
 * no turn.
 */
function runNow(state: State, collection: Collection): Run {
  // Without an earlier run the last one counts as 1970, so the gap is no obstacle. After a run at
  // 09:00 the next is accepted from 09:05 on.
  if (state.now() - (collection.runs[0]?.at ?? 0) < RUN_GAP_MS) refuse(409, 'recent_run');
  if (collection.stories.length === 0) refuseFields([{ field: 'stories', code: 'empty' }]);
  const { brand_id: brand, platforms } = collection;
  // The account is checked first: a platform without one fails at once and leaves a waiting
  // "failed" outcome for a later try.
  const failed = platforms.filter(
    (name) => !arePlatformsOf(state, brand, [name]) || takeOutcome(state, name, 'failed'),
  );
  const run = { id: randomUUID(), at: state.now(), failed, posted: platforms.filter((name) => !failed.includes(name)) };
  // Put in front, to keep the order that the check of the gap relies on.
  collection.runs = [run, ...collection.runs];
  collection.turns++;
  return run;
}

export const storyRoutes = [
  socialRoute('GET', '/social/collections', ({ state, query }) => {
    // Without a brand, or with an empty one, the collections of all brands are listed.
    const brand = query.get('brand_id');
    return {
      body: { items: [...collectionsOf(state).values()].filter((each) => !brand || each.brand_id === brand).map(view) },
    };
  }),
  socialRoute('POST', '/social/collections', ({ state, body, caller }) => {
    // Checking the settings and storing the collection both sit inside the callback, so neither
    // happens unless once runs it.
    const made = once(state, caller.person, body['client_uuid'], () => {
      const collection: Collection = { id: randomUUID(), ...settingsIn(state, body), stories: [], turns: 0, runs: [] };
      collectionsOf(state).set(collection.id, collection);
      return collection;
    });
    return { body: { collection: view(made) } };
  }),
  socialRoute('GET', '/social/collections/:id', (ask, { id }) => ({ body: detail(ask, collectionOf(ask.state, id)) })),
  socialRoute('PATCH', '/social/collections/:id', ({ state, body }, { id }) => {
    const collection = collectionOf(state, id);
    // settingsIn runs before Object.assign, so refused settings leave the collection untouched.
    // Accepted ones overwrite the stored object, which keeps its id, stories, turns and runs.
    return { body: { collection: view(Object.assign(collection, settingsIn(state, body, collection))) } };
  }),
  socialRoute('DELETE', '/social/collections/:id', ({ state }, { id }) => {
    // Looked up first, because Map.delete would accept an unknown id silently where the client
    // should get a 404.
    collectionsOf(state).delete(collectionOf(state, id).id);
    return { status: 204 };
  }),
  socialRoute('POST', '/social/collections/:id/run-now', ({ state }, { id }) => ({
    body: { result: runView(runNow(state, collectionOf(state, id))) },
  })),
  socialRoute('POST', '/social/collections/:id/stories', ({ state, body, caller }, { id }) => {
    const { stories } = collectionOf(state, id);
    const story = once(state, caller.person, body['client_uuid'], () => {
      // An address that leads to no file is refused before anything is added to the queue.
      const file = fileAt(state, body['image_url']) ?? refuseFields([{ field: 'image_url', code: 'not_uploaded' }]);
      const added = { id: randomUUID(), file };
      stories.push(added);
      // The client gets back the address it sent, while the collection keeps the file and builds
      // the address anew when read.
      return { id: added.id, image_url: body['image_url'] };
    });
    return { body: { story } };
  }),
  socialRoute('DELETE', '/social/collections/:id/stories/:story', ({ state }, { id, story }) => {
    const collection = collectionOf(state, id);
    // An id that isn't in the queue changes nothing and still gets 204, so deleting twice does no
    // harm.
    collection.stories = collection.stories.filter((each) => each.id !== story);
    return { status: 204 };
  }),
];
