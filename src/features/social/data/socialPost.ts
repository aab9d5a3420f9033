import { listOf, numberOf, oneOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';

import { platformsOf } from './platforms';

export const POST_TYPES = ['feed', 'story', 'video'] as const;
export type PostType = (typeof POST_TYPES)[number];

/** What the desk lists and counts unless it is asked for one of them. */
export const COUNTED_STATUSES = ['scheduled', 'publishing', 'published', 'failed'] as const;

function resultOf(value: unknown) {
  const result = recordOf(value);
  return {
    state: oneOf(result['state'], ['published', 'failed', 'pending', 'removed']) ?? ('not_selected' as const),
    error: textOf(recordOf(result['error'])['message']),
    post_id: textOf(result['post_id']),
    permalink: textOf(result['permalink']),
  };
}

function mediaOf(value: unknown) {
  const item = recordOf(value);
  const url = textOf(item['url']);
  if (!url) return null;
  return {
    type: item['type'] === 'video' ? ('video' as const) : ('image' as const),
    url,
    thumbnail_url: textOf(item['thumbnail_url']),
    width: numberOf(item['width']),
    height: numberOf(item['height']),
    duration: numberOf(item['duration']),
    size_bytes: numberOf(item['size_bytes']),
  };
}

const postTypeOf = (stated: unknown, media: readonly { type: string }[]): PostType =>
  oneOf(stated, POST_TYPES) ?? (media.some(({ type }) => type === 'video') ? 'video' : 'feed');

export function parsePost(value: unknown) {
  const post = recordOf(value);
  const [id, status] = [textOf(post['id']), textOf(post['status'])];
  if (!id || !status) return null;
  const results = recordOf(post['platform_results']);
  const media = listOf(post['media_items'], mediaOf);
  return {
    id,
    status,
    post_type: postTypeOf(post['post_type'], media),
    brand_id: textOf(post['brand_id']),
    brand: wordsOf(recordOf(post['brand'])['name']),
    platforms: platformsOf(post['platforms']),
    platform_results: { facebook: resultOf(results['facebook']), instagram: resultOf(results['instagram']) },
    scheduled_at: textOf(post['scheduled_at']),
    published_at: textOf(post['published_at']),
    created_at: textOf(post['created_at']),
    updated_at: textOf(post['updated_at']),
    caption: textOf(post['caption']),
    tags: listOf(post['tags'], textOf),
    ig_collaborators: listOf(post['ig_collaborators'], textOf),
    media_items: media,
  };
}
export type SocialPost = NonNullable<ReturnType<typeof parsePost>>;

export function parsePostsPage(body: unknown) {
  const { items, next_cursor: cursor } = recordOf(body);
  return Array.isArray(items) ? { items: listOf(items, parsePost), next_cursor: textOf(cursor) } : null;
}
export type PostsPage = NonNullable<ReturnType<typeof parsePostsPage>>;

export function parsePostDetail(body: unknown) {
  const detail = recordOf(body);
  const post = parsePost(detail['post']);
  return (
    post && {
      post,
      allowed_actions: listOf(detail['allowed_actions'], textOf),
      story_post_id: textOf(detail['story_post_id']),
    }
  );
}
export type PostDetail = NonNullable<ReturnType<typeof parsePostDetail>>;

/** When it went out, or else when it is to. */
export const momentOf = (post: SocialPost): string | null =>
  (post.status === 'published' ? post.published_at : null) ?? post.scheduled_at;
