/*
 * Builds what a list row shows of a post, with its texts already in the user's language. A story
 * shows the word for its type in place of its caption, and `captionIsWord` tells the row so.
 */
import { num } from '@/core/format/figures';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { when } from '@/core/format/when';

import { momentOf, type SocialPost } from '../data/socialPost';
import { socialPostPath } from '../links';
import { statusPill } from './statusPill';
import { captionText, platformMarks } from './words';

/**
 * A video without a thumbnail gives null, not its own address, which is no picture.
 */
export const pictureOf = (item: SocialPost['media_items'][number] | undefined): string | null =>
  (item?.type === 'video' ? item.thumbnail_url : item?.url) ?? null;

/**
 * One video anywhere in the post wins over the count. Three photos give "▦ 3", a single photo
 * nothing.
 */
function badgeOf(ctx: ViewContext, media: SocialPost['media_items']): string | null {
  if (media.some(({ type }) => type === 'video')) return '▶';
  return media.length > 1 ? `▦ ${num(ctx, media.length)}` : null;
}

export function postRowVM(ctx: ViewContext, post: SocialPost) {
  const isStory = post.post_type === 'story';
  return {
    target: socialPostPath(post.id),
    brand: pick(post.brand, ctx.lang),
    platforms: platformMarks(ctx, post.platforms),
    caption: isStory ? ctx.t('social.type_story') : captionText(ctx, post.caption?.trim() ?? null),
    captionIsWord: isStory,
    time: when(ctx, momentOf(post)),
    status: statusPill(ctx, post.status),
    thumb: { uri: pictureOf(post.media_items[0]), badge: badgeOf(ctx, post.media_items), tall: isStory },
  };
}
