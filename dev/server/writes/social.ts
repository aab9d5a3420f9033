import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { listOf, recordOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { libraryWrites } from '@/features/social/compose/data/library';
import { libraryRead } from '@/features/social/data/apiPaths';
import { postWrites } from '@/features/social/data/postWrites';
import { realSocialSource as source } from '@/features/social/data/socialSource';
import { hideWrite } from '@/features/social/home/brands/hideWrite';
import { addStory } from '@/features/social/stories/addStory';
import { collectionWrites } from '@/features/social/stories/data/collectionWrites';

import type { State } from '../area';
import { CARDEVA, GASTERA } from '../people';
import { type Post, postsOf, putPost, storedPosts } from '../social/posts';
import { collectionsOf } from '../social/storyRoutes';
import type { AreaWrites } from './sample';
import { words } from './words';

const DINA = 1025;
const HOUR_MS = 3_600_000;

const twice = (write: OnlineWrite) => [write, write] as const;

/** What is done to one post. */
const step = (
  given: (state: State) => Partial<Post>,
  write: (id: string) => readonly [first: OnlineWrite, corrected: OnlineWrite],
  shown: (post: Post | undefined) => unknown,
  ends: readonly [unknown, unknown],
) => ({
  who: DINA,
  make(n: number, state: State) {
    const id = `case-${storedPosts(state).size}-${n}`;
    const rest = { brand: GASTERA.id, platforms: ['facebook'] as const, caption: 'Drink water' };
    putPost(state, { id, scheduledAt: state.now() + HOUR_MS, ...rest, ...given(state) });
    const [first, corrected] = write(id);
    return {
      first,
      corrected,
      shown: async () => [shown(postsOf(state).find((post) => post.id === id))],
      words: ends,
    };
  },
});

/** A word that a brand keeps. */
const kept = (kind: 'tag' | 'hashtag' | 'mention', member: string, add: (word: string) => OnlineWrite) => ({
  who: DINA,
  make(n: number) {
    const both = [`sugar${n}`, `sugar_free${n}`] as const;
    const shown = () => words(libraryRead(CARDEVA.id), `${kind}s`, member);
    return { first: add(both[0]), corrected: add(both[1]), shown, words: both };
  },
});
const taken = (kind: 'hashtag' | 'mention', add: OnlineWrite, remove: (id: string) => OnlineWrite) => ({
  who: DINA,
  async make() {
    await add.via?.(add.method, add.path, add.body);
    const ids = async () =>
      listOf(recordOf(await realReadPorts.request('GET', libraryRead(GASTERA.id)))[`${kind}s`], (record) =>
        String(recordOf(record)['id']),
      );
    const id = (await ids()).at(-1) ?? '';
    const shown = async () => [(await ids()).includes(id)];
    return { first: remove(id), corrected: remove(id), shown, words: [false, false] as const };
  },
});

const hidden = (from: boolean) => ({
  who: DINA,
  async make() {
    await realReadPorts.request(from ? 'POST' : 'DELETE', `/social/brands/${GASTERA.id}/hide`);
    const write = hideWrite(source, GASTERA.id, !from);
    const shown = async () => (await words('/social/brands', 'brands', 'hidden')).slice(1, 2);
    return { first: write, corrected: write, shown, words: [!from, !from] as const };
  },
});

/** A collection for each case, with one story. */
function collectionFor(state: State) {
  const [sample] = collectionsOf(state).values();
  const id = `case-${collectionsOf(state).size}`;
  const collection = { ...sample!, id, runs: [], stories: sample!.stories.slice(0, 1) };
  collectionsOf(state).set(id, collection);
  return collection;
}

export const social: AreaWrites = {
  samples: {
    'POST /social/posts': {
      who: DINA,
      make(n, state) {
        const captions = [`Walk ${n}`, `Walk daily ${n}`] as const;
        const post = (caption: string) => {
          const scheduled_at = new Date(state.now() + 24 * HOUR_MS).toISOString();
          const body = { brand_id: GASTERA.id, platforms: ['facebook'], post_type: 'feed', caption, scheduled_at };
          return postWrites.create(source, { ...body, media_items: [] });
        };
        const shown = async () => postsOf(state).map(({ caption }) => caption);
        return { first: post(captions[0]), corrected: post(captions[1]), shown, words: captions };
      },
    },
    'PATCH /social/posts/:id': step(
      () => ({}),
      (id) => [
        postWrites.edit(source, id, { caption: 'Walk' }),
        postWrites.edit(source, id, { caption: 'Walk daily' }),
      ],
      (post) => post?.caption,
      ['Walk', 'Walk daily'],
    ),
    'DELETE /social/posts/:id': step(
      () => ({}),
      (id) => twice(postWrites.remove(source, id)),
      (post) => post?.status ?? 'gone',
      ['gone', 'gone'],
    ),
    'POST /social/posts/:id/publish-now': step(
      () => ({}),
      (id) => twice(postWrites.publishNow(source, id)),
      (post) => post?.status,
      ['publishing', 'publishing'],
    ),
    'POST /social/posts/:id/retry': step(
      () => ({ status: 'failed', results: { facebook: 'failed' } }),
      (id) => twice(postWrites.retry(source, id, 'facebook')),
      (post) => post?.status,
      ['publishing', 'publishing'],
    ),
    'POST /social/brands/:id/hide': hidden(false),
    'DELETE /social/brands/:id/hide': hidden(true),
    'POST /social/tags': kept('tag', 'name', (name) => libraryWrites.addTag(source, CARDEVA.id, name)),
    'POST /social/hashtags': kept('hashtag', 'tag', (tag) => libraryWrites.addHashtag(source, CARDEVA.id, tag)),
    'POST /social/mentions': kept('mention', 'handle', (handle) =>
      libraryWrites.addMention(source, CARDEVA.id, 'facebook', handle),
    ),
    'DELETE /social/hashtags/:id': taken('hashtag', libraryWrites.addHashtag(source, GASTERA.id, 'old'), (id) =>
      libraryWrites.removeHashtag(source, id),
    ),
    'DELETE /social/mentions/:id': taken(
      'mention',
      libraryWrites.addMention(source, GASTERA.id, 'facebook', 'old'),
      (id) => libraryWrites.removeMention(source, id),
    ),
    'POST /social/collections': {
      who: DINA,
      make(n, state) {
        const names = [`Evenings ${n}`, `Mornings ${n}`] as const;
        const body = { brand_id: GASTERA.id, platforms: ['facebook'], schedule_days: [0, 2], time: '20:30' };
        const make = (name: string) => collectionWrites.create(source, Object.assign({ name }, body));
        const shown = async () => [...collectionsOf(state).values()].map(({ name }) => name);
        return { first: make(names[0]), corrected: make(names[1]), shown, words: names };
      },
    },
    'PATCH /social/collections/:id': {
      who: DINA,
      make(_, state) {
        const collection = collectionFor(state);
        const rename = (name: string) => collectionWrites.edit(source, collection.id, { name });
        const shown = async () => [collection.name];
        return { first: rename('Evenings'), corrected: rename('Mornings'), shown, words: ['Evenings', 'Mornings'] };
      },
    },
    'DELETE /social/collections/:id': {
      who: DINA,
      make(_, state) {
        const { id } = collectionFor(state);
        const write = collectionWrites.remove(source, id);
        const shown = async () => [collectionsOf(state).has(id)];
        return { first: write, corrected: write, shown, words: [false, false] };
      },
    },
    'POST /social/collections/:id/run-now': {
      who: DINA,
      make(_, state) {
        const collection = collectionFor(state);
        const first = collectionWrites.runNow(source, collection.id);
        const shown = async () => collection.runs.map(() => 'run');
        // there is nothing to correct, but a later press is another one
        return { first, corrected: { ...first, body: { again: true } }, shown, words: ['run', 'run'] };
      },
    },
    'POST /social/collections/:id/stories': {
      who: DINA,
      async make(_, state) {
        const collection = collectionFor(state);
        const [first = '', corrected = '', copy = ''] = (await words(
          '/social/collections/sc-cardeva',
          'stories',
          'image_url',
        )) as string[];
        collection.stories = [];
        const add = (url: string, size: number) => addStory(source, collection.id, url, size);
        const shown = () => words(`/social/collections/${collection.id}`, 'stories', 'image_url');
        const again = () => add(copy, 1);
        return { first: add(first, 1), corrected: add(corrected, 2), again, shown, words: [first, corrected] };
      },
    },
    'DELETE /social/collections/:id/stories/:story': {
      who: DINA,
      make(_, state) {
        const collection = collectionFor(state);
        const write = collectionWrites.removeStory(source, collection.id, collection.stories[0]?.id ?? '');
        const shown = async () => [collection.stories.length];
        return { first: write, corrected: write, shown, words: [0, 0] };
      },
    },
  },
  others: { 'POST /social/upload-url': 'a place for a file' },
};
