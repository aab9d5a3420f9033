/*
 * Holds the posts of each state in memory and moves them along by comparing times with the
 * server's clock, without timers. A post enters through putPost and starts out through publish,
 * which ripen also calls once its scheduled moment has come. Since ripen runs inside postsOf, a
 * post read straight from storedPosts may still carry a status that is out of date. Forced
 * outcomes wait in nextOutcomes until publish or ripen takes them. allowedActions and postView
 * turn a stored post into what a client is shown.
 */
import { type Ask, type Json, perState, type State } from '../area';
import { BRANDS } from '../people';
import { type Platform, PLATFORMS } from './accounts';
import { publicUrl } from './media';

export interface Media {
  readonly type: 'image' | 'video';
  readonly file: string;
  readonly cover?: string;
  /** Width, height, duration and size, as the phone stated them. */
  readonly facts: Json;
}

export interface Post {
  readonly id: string;
  readonly brand: string;
  readonly type: string;
  readonly platforms: readonly Platform[];
  readonly tags: readonly string[];
  readonly collaborators: readonly string[];
  readonly createdAt: number;
  /**
   * A platform the post was not meant for has no key here, and resultView reports it as
   * not_selected.
   */
  readonly results: Partial<Record<Platform, 'pending' | 'published' | 'failed' | 'removed'>>;
  status: 'scheduled' | 'publishing' | 'published' | 'failed' | 'cancelled';
  caption: string | null;
  media: readonly Media[];
  scheduledAt: number;
  updatedAt: number;
  publishedAt?: number;
  /** When the platforms answer. */
  settlesAt?: number;
  /** The scheduler has missed it: it stays overdue until somebody posts it. */
  missed?: boolean;
  story?: string;
}

const PUBLISHING_MS = 4000;
export const REFUSAL = 'The image ratio is not supported.';

export const storedPosts = perState(() => new Map<string, Post>());
/** What a platform does the next time: "failed", "slow" or "delete_failed". */
export const nextOutcomes = perState(() => new Map<unknown, unknown>());

/**
 * Delete returns true for an entry that was there, so a match is used up by the question itself.
 * An outcome of another kind stays for whoever asks for it.
 */
export const takeOutcome = (state: State, platform: Platform, outcome: string): boolean =>
  nextOutcomes(state).get(platform) === outcome && nextOutcomes(state).delete(platform);

type Start = Pick<Post, 'id' | 'brand' | 'platforms' | 'scheduledAt'> & Partial<Post>;

/**
 * The spread of start comes last, so a caller can hand in a finished status and results instead of
 * the pending defaults. The stored object itself is returned, and an existing post with the same
 * id is replaced.
 */
export function putPost(state: State, start: Start): Post {
  const createdAt = start.createdAt ?? state.now();
  const results = Object.fromEntries(start.platforms.map((platform) => [platform, 'pending']));
  const empty = { type: 'feed', caption: null, media: [], tags: [], collaborators: [] };
  const post: Post = { ...empty, status: 'scheduled', results, createdAt, updatedAt: createdAt, ...start };
  storedPosts(state).set(post.id, post);
  return post;
}

/**
 * Only the platforms passed in go back to pending. With facebook published and instagram failed, a
 * retry of instagram leaves facebook's result alone.
 */
export function publish(state: State, post: Post, platforms: readonly Platform[], at = state.now()): void {
  for (const platform of platforms) post.results[platform] = 'pending';
  // some stops at the first match, so one call uses up one "slow" at most. Infinity then keeps the
  // post in publishing.
  const isSlow = platforms.some((platform) => takeOutcome(state, platform, 'slow'));
  Object.assign(post, { status: 'publishing', updatedAt: at, settlesAt: isSlow ? Infinity : at + PUBLISHING_MS });
}

/**
 * Both steps can happen in one read. A post due at 10:00:00 and first read at noon is started as
 * of 10:00:00, settles as of 10:00:04 and comes back published, so its times don't depend on when
 * somebody looked.
 */
function ripen(state: State, post: Post): void {
  if (post.status === 'scheduled' && !post.missed && post.scheduledAt <= state.now())
    publish(state, post, post.platforms, post.scheduledAt);
  // Read after publish, which has just set settlesAt. A publishing post without that time counts
  // as unsettled.
  const { settlesAt = Infinity, results } = post;
  if (post.status !== 'publishing' || settlesAt > state.now()) return;
  for (const platform of post.platforms.filter((name) => results[name] === 'pending'))
    results[platform] = takeOutcome(state, platform, 'failed') ? 'failed' : 'published';
  // Taken after the loop, when nothing is pending any more. One failure makes the whole post
  // failed, yet publishedAt is still set if another platform has it out.
  const states = Object.values(results);
  post.status = states.includes('failed') ? 'failed' : 'published';
  post.updatedAt = settlesAt;
  if (states.includes('published')) post.publishedAt = settlesAt;
}

/** Every post as it stands by the server's clock. */
export function postsOf(state: State): Post[] {
  // The array is new but the posts in it are the stored ones, so changing them changes the store.
  const posts = [...storedPosts(state).values()];
  for (const post of posts) ripen(state, post);
  return posts;
}

/** The moment under which lists and the calendar have it. */
export const standsAt = (post: Post): number =>
  (post.status === 'published' ? post.publishedAt : undefined) ?? post.scheduledAt;

/**
 * A failed post with facebook published and instagram failed gives retry_instagram and delete.
 * While publishing, nothing is allowed, as results are still to be written.
 */
export function allowedActions({ status, platforms, results }: Post): string[] {
  if (status === 'publishing') return [];
  if (status === 'scheduled') return ['publish_now', 'edit', 'delete'];
  const failed = status === 'failed' ? platforms.filter((platform) => results[platform] === 'failed') : [];
  return [...failed.map((platform) => `retry_${platform}`), 'delete'];
}

const iso = (moment: number | undefined) => (moment === undefined ? null : new Date(moment).toISOString());

/**
 * Id and link exist only while the post is out: "sp-published" on facebook gets the id
 * "f-sp-published", while a removed or failed one gets null for both.
 */
function resultView({ id, results }: Post, platform: Platform) {
  const state = results[platform] ?? 'not_selected';
  const isOut = state === 'published';
  return {
    state,
    error: state === 'failed' ? { message: REFUSAL } : null,
    post_id: isOut ? `${platform.slice(0, 1)}-${id.slice(0, 12)}` : null,
    permalink: isOut ? `https://${platform}.example/${id}` : null,
  };
}

/**
 * The results run over PLATFORMS rather than the post's own list, so a client finds an entry for
 * each of them. In the media, facts are spread first so that the server's type and addresses win
 * over keys of the same name.
 */
export const postView = (ask: Ask, post: Post) => ({
  id: post.id,
  brand_id: post.brand,
  brand: { name: BRANDS.find(({ id }) => id === post.brand)?.name },
  post_type: post.type,
  status: post.status,
  platforms: post.platforms,
  platform_results: Object.fromEntries(PLATFORMS.map((platform) => [platform, resultView(post, platform)])),
  scheduled_at: iso(post.scheduledAt),
  published_at: iso(post.publishedAt),
  created_at: iso(post.createdAt),
  updated_at: iso(post.updatedAt),
  caption: post.caption,
  tags: post.tags,
  ig_collaborators: post.collaborators,
  media_items: post.media.map(({ type, file, cover, facts }) => ({
    ...facts,
    type,
    url: publicUrl(ask, file),
    thumbnail_url: cover ? publicUrl(ask, cover) : null,
  })),
});
