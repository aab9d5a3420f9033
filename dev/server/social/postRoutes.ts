/*
 * Runs the life of a social post: listing, creating, editing, publishing, retrying and deleting.
 * Handlers find the post, let one function check its status and change it, and mostly answer
 * through postView. Create and edit share the content rules and gather their faults into one
 * refusal, while a wrong status is refused with 409 before the post is touched. Media must have
 * been uploaded first, since posts hold files and not the addresses sent.
 */
import { randomUUID } from 'node:crypto';

import type { Ask, Json, State } from '../area';
import { once } from '../http/once';
import { page } from '../http/page';
import { fault, type FieldError, refuse, refuseFields } from '../http/refuse';
import { accountsOf, arePlatformsOf, listIn, PLATFORMS, platformsIn } from './accounts';
import { fileAt } from './media';
import {
  allowedActions,
  type Media,
  type Post,
  postsOf,
  postView,
  publish,
  putPost,
  standsAt,
  storedPosts,
  takeOutcome,
} from './posts';
import { socialRoute } from './socialRoute';

const postOf = (state: State, id: string): Post =>
  postsOf(state).find((post) => post.id === id) ?? refuse(404, 'not_found');

/**
 * A missing field gives null, which the caller turns into an open end. A field that is present but
 * empty parses to NaN and is refused.
 */
function instantIn(query: URLSearchParams, field: string): number | null {
  const moment = query.has(field) ? Date.parse(query.get(field) ?? '') : null;
  return Number.isNaN(moment) ? refuseFields([{ field, code: 'invalid' }]) : moment;
}

function list(ask: Ask) {
  const { query, state } = ask;
  const [from, to] = [instantIn(query, 'from') ?? -Infinity, instantIn(query, 'to') ?? Infinity];
  const [statuses, brand, platform] = ['status', 'brand_id', 'platform'].map((name) => query.get(name));
  const q = query.get('q')?.toLowerCase() ?? '';
  // The start of the range is included and its end is not, so neighbouring ranges don't show a
  // post twice. An empty q matches each post, since any text includes ''. Ties in time are broken
  // by id, which gives paging a fixed order.
  const found = postsOf(state)
    .filter((post) => standsAt(post) >= from && standsAt(post) < to)
    .filter((post) => (!statuses || statuses.split(',').includes(post.status)) && (!brand || post.brand === brand))
    .filter((post) => !platform || post.platforms.some((name) => name === platform))
    .filter((post) => [post.caption, ...post.tags].join(' ').toLowerCase().includes(q))
    .toSorted((a, b) => standsAt(a) - standsAt(b) || a.id.localeCompare(b.id));
  const { rows, next_cursor } = page(found, query);
  return { items: rows.map((post) => postView(ask, post)), next_cursor };
}

const mediaIn = (state: State, items: unknown): Media[] =>
  (listIn(items) as Json[]).map(({ type, url, thumbnail_url: cover, width, height, duration, size_bytes }, index) => {
    const facts = { width, height, duration, size_bytes };
    // Refuses at the first address without an uploaded file and names the item's index. This
    // happens while the post is still being read, so such a refusal comes without the content
    // faults.
    const known = (address: unknown) =>
      fileAt(state, address) ?? refuseFields([{ field: 'media_items', code: 'not_uploaded', index }]);
    return {
      type: type === 'video' ? type : 'image',
      file: known(url),
      cover: cover ? known(cover) : undefined,
      facts,
    };
  });

/**
 * With both platforms chosen the tighter Instagram limits hold: a caption of 2201 characters is
 * refused though Facebook alone would take it. Several faults can come together, as when an
 * Instagram feed post with neither caption nor media gets both 'required' and 'ig_needs_image'. A
 * feed post with even one video is 'mixed'.
 */
function contentFaults({
  type,
  platforms,
  caption,
  media,
}: Pick<Post, 'type' | 'platforms' | 'caption' | 'media'>): FieldError[] {
  const onInstagram = platforms.includes('instagram');
  const videos = media.filter((item) => item.type === 'video').length;
  const isFeed = type === 'feed';
  return [
    ...fault((caption?.length ?? 0) > (onInstagram ? 2200 : 63_206), 'caption', 'too_long'),
    ...fault(isFeed && media.length === 0 && !caption?.trim(), 'caption', 'required'),
    ...fault(type === 'story' && (media.length !== 1 || videos > 0), 'media_items', 'story_one_image'),
    ...fault(type === 'video' && (media.length !== 1 || videos !== 1), 'media_items', 'video_one'),
    ...fault(isFeed && videos > 0, 'media_items', 'mixed'),
    ...fault(isFeed && onInstagram && media.length === 0, 'media_items', 'ig_needs_image'),
    ...fault(media.length > (onInstagram ? 10 : 20), 'media_items', 'count'),
  ];
}

/**
 * An empty caption and one that is not a string both become null; spaces alone are kept, and
 * contentFaults trims them when it needs a text.
 */
const captionIn = ({ caption }: Json) => (typeof caption === 'string' && caption ? caption : null);

function create({ state, body }: Ask): Post {
  const isNow = body['publish_now'] === true;
  // Unknown platform names are dropped by platformsIn, so a list of nothing else ends up empty and
  // is refused as 'no_account'.
  const post = {
    brand: String(body['brand_id']),
    type: String(body['post_type']),
    platforms: platformsIn(body['platforms']),
    caption: captionIn(body),
    media: mediaIn(state, body['media_items']),
    tags: listIn(body['tags']).map(String),
    collaborators: listIn(body['ig_collaborators']).map(String),
    scheduledAt: isNow ? state.now() : Date.parse(String(body['scheduled_at'])),
  };
  // The time test is written as "not later than now" because an unreadable date is NaN, and a
  // plain "earlier than now" would be false for it and let it through.
  const faults = [
    ...fault(!accountsOf(state).has(post.brand), 'brand_id', 'unknown'),
    ...fault(!arePlatformsOf(state, post.brand, post.platforms), 'platforms', 'no_account'),
    ...fault(!['feed', 'story', 'video'].includes(post.type), 'post_type', 'invalid'),
    ...contentFaults(post),
    ...fault(post.collaborators.length > 3, 'ig_collaborators', 'too_many'),
    ...fault(!isNow && !(post.scheduledAt > state.now()), 'scheduled_at', 'in_past'),
  ];
  if (faults.length > 0) refuseFields(faults);
  // The story is a post of its own with the first media item and no caption. It is stored first
  // because the main post records its id.
  const asStory = { ...post, type: 'story', caption: null, collaborators: [], media: post.media.slice(0, 1) };
  const story = body['also_share_as_story'] === true ? putPost(state, { ...asStory, id: randomUUID() }).id : undefined;
  return putPost(state, { ...post, id: randomUUID(), story });
}

/**
 * Fields absent from the body keep their value, while a caption sent as null clears it. Type and
 * platforms can't be changed here, yet the content rules run on the merged post, since new media
 * may break them.
 */
function edit({ state, body }: Ask, post: Post): Post {
  if (post.status !== 'scheduled') refuse(409, 'not_editable');
  const isMoved = 'scheduled_at' in body;
  const change = {
    caption: 'caption' in body ? captionIn(body) : post.caption,
    media: 'media_items' in body ? mediaIn(state, body['media_items']) : post.media,
    scheduledAt: isMoved ? Date.parse(String(body['scheduled_at'])) : post.scheduledAt,
  };
  const faults = [
    ...contentFaults({ ...post, ...change }),
    ...fault(isMoved && !(change.scheduledAt > state.now()), 'scheduled_at', 'in_past'),
  ];
  if (faults.length > 0) refuseFields(faults);
  // Changes the post in place. The missed mark goes away when a new time is given and otherwise
  // stays as it was.
  return Object.assign(post, change, { updatedAt: state.now(), missed: post.missed && !isMoved });
}

/**
 * One refusal code for each status that publishNow turns away; a new status needs an entry here.
 */
const NOT_NOW = {
  publishing: 'already_publishing',
  published: 'already_published',
  failed: 'use_retry',
  cancelled: 'not_editable',
};

function publishNow(state: State, post: Post): Post {
  if (post.status !== 'scheduled') refuse(409, NOT_NOW[post.status]);
  // The planned time moves to now before publishing, so the post no longer carries its old slot.
  post.scheduledAt = state.now();
  publish(state, post, post.platforms);
  return post;
}

function retry({ state, body }: Ask, post: Post): Post {
  if (post.status !== 'failed') refuse(409, 'not_retryable');
  // Retries one platform per call, and it must be one that failed. If Facebook is published and
  // Instagram failed, asking for 'facebook' finds nothing and is refused with 409.
  const platform = PLATFORMS.find((name) => name === body['platform'] && post.results[name] === 'failed');
  publish(state, post, [platform ?? refuse(409, 'platform_not_failed')]);
  return post;
}

function remove(state: State, { id, status, results }: Post) {
  if (status === 'publishing') refuse(409, 'publishing');
  const isOnFacebook = results.facebook === 'published';
  // The outcome is asked for just when the post is on Facebook. If that deletion fails, the record
  // stays stored and the answer says 'failed'; otherwise the record goes, even when Instagram
  // reports 'unsupported' because its published copy is not removed.
  const stays = isOnFacebook && takeOutcome(state, 'facebook', 'delete_failed');
  if (!stays) storedPosts(state).delete(id);
  const facebook = stays ? 'failed' : isOnFacebook ? 'removed' : 'not_published';
  const instagram = results.instagram === 'published' ? 'unsupported' : 'not_published';
  return { removed: { facebook, instagram }, manual_action: null };
}

export const postRoutes = [
  socialRoute('GET', '/social/posts', (ask) => ({ body: list(ask) })),
  socialRoute('POST', '/social/posts', (ask) => {
    // Creation is handed over as a callback under the caller and the client_uuid, so `once`
    // decides whether it runs.
    const post = once(ask.state, ask.caller.person, ask.body['client_uuid'], () => create(ask));
    return { body: { post: postView(ask, post) } };
  }),
  socialRoute('GET', '/social/posts/:id', (ask, { id }) => {
    const post = postOf(ask.state, id);
    // The story can be deleted separately, so its id is given only while it is still stored.
    const story = post.story && storedPosts(ask.state).has(post.story) ? post.story : null;
    return { body: { post: postView(ask, post), allowed_actions: allowedActions(post), story_post_id: story } };
  }),
  socialRoute('PATCH', '/social/posts/:id', (ask, { id }) => ({
    body: postView(ask, edit(ask, postOf(ask.state, id))),
  })),
  socialRoute('DELETE', '/social/posts/:id', ({ state }, { id }) => ({ body: remove(state, postOf(state, id)) })),
  socialRoute('POST', '/social/posts/:id/publish-now', (ask, { id }) => ({
    body: postView(ask, publishNow(ask.state, postOf(ask.state, id))),
  })),
  socialRoute('POST', '/social/posts/:id/retry', (ask, { id }) => ({
    body: postView(ask, retry(ask, postOf(ask.state, id))),
  })),
];
