/*
 * Turns a post's detail into the texts, flags and lists its screen shows. The results per platform
 * are worked out once, and the chips, failures, timeline, ids and links are drawn from that one
 * list, so they agree with each other. Which actions are offered depends on the list that came
 * with the detail and on the post's status.
 */
import { num } from '@/core/format/figures';
import { joined, joinNames } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { when } from '@/core/format/when';
import type { TextKey } from '@/core/lang/i18n';
import type { PillTone } from '@/ui/theme/tones';

import { type Platform, PLATFORMS } from '../../data/platforms';
import type { ManualStep } from '../../data/postWrites';
import type { PostDetail, SocialPost } from '../../data/socialPost';
import { pictureOf } from '../../kit/postRowVM';
import { statusPill } from '../../kit/statusPill';
import { captionText, dataText, handleRun, platformName, secureLink } from '../../kit/words';

const CHIPS = { published: 'ok', failed: 'failed', pending: 'pending', removed: 'removed' } as const;
const POSTED = {
  published: 'design.posted',
  failed: 'social.nothing_posted',
  pending: 'design.scheduled',
  removed: 'social.state_removed',
} as const;

/**
 * A feed post with 3 media items is labelled as a carousel with the number 3, and one with a
 * single item as a single image. A type that is neither feed nor story is called a video.
 */
function formatLabel(ctx: ViewContext, { post_type: type, media_items: media }: SocialPost): string | null {
  if (type !== 'feed') return ctx.t(type === 'story' ? 'social.type_story' : 'design.video');
  return media.length > 1 ? joined(ctx.t('design.carousel'), num(ctx, media.length)) : ctx.t('social.single_image');
}

export function manualLine(ctx: ViewContext, manual: ManualStep | null): string | null {
  if (!manual) return null;
  // For `both`, the names of all platforms are joined with a slash into one sentence.
  const platforms: readonly Platform[] = manual.platform === 'both' ? PLATFORMS : [manual.platform];
  return ctx.t('social.remove_manually', { platform: platforms.map((name) => platformName(ctx, name)).join(' / ') });
}

function outcomesOf(ctx: ViewContext, post: SocialPost) {
  return PLATFORMS.flatMap((platform) => {
    const { state, error, post_id, permalink } = post.platform_results[platform];
    // A platform that was not selected is dropped here, and so is missing from the chips, timeline
    // and links as well.
    if (state === 'not_selected') return [];
    // nobody is to retry what was cancelled
    const isCancelled = post.status === 'cancelled';
    // The `state` handed on is this chip, not the platform's own state, so later steps test for
    // 'ok' and not for 'published'. In a cancelled post a failed platform becomes 'pending', which
    // keeps it out of the failures with their retry and out of the red timeline entries. Its
    // posted text still says that nothing was posted, and a pending platform of a cancelled post
    // gets that text too.
    const chip = state === 'failed' && isCancelled ? 'pending' : CHIPS[state];
    return {
      error,
      post_id,
      permalink,
      platform,
      label: platformName(ctx, platform),
      state: chip,
      posted: ctx.t(POSTED[state === 'pending' && isCancelled ? 'failed' : state]),
    };
  });
}

/**
 * Entries come in a fixed order and are not sorted by time: created, scheduled, publishing, then
 * the platforms. The publishing entry has no time and passes null.
 */
function timelineOf(ctx: ViewContext, post: SocialPost, outcomes: ReturnType<typeof outcomesOf>) {
  const entry = (tone: PillTone, key: TextKey, at: string | null, name?: string) => ({
    tone,
    label: joined(ctx.t(key), name),
    at: when(ctx, at),
  });
  return [
    entry('stone', 'social.tl_created', post.created_at),
    ...(post.scheduled_at ? [entry('blue', 'design.scheduled', post.scheduled_at)] : []),
    ...(post.status === 'publishing' ? [entry('amber', 'social.status_publishing', null)] : []),
    ...outcomes.flatMap(({ state, label }) => {
      // The time is the post's own, so two published platforms show the same one. A pending or
      // removed platform adds no entry.
      if (state === 'ok') return entry('green', 'design.posted', post.published_at, label);
      return state === 'failed' ? entry('red', 'news.couldnt_publish', post.updated_at, label) : [];
    }),
  ];
}

export function detailVM(ctx: ViewContext, { post, allowed_actions: allowed, story_post_id: story }: PostDetail) {
  const { t } = ctx;
  const publishing = post.status === 'publishing';
  // Publishing switches off every action asked for here, even one the detail allows.
  const may = (action: string) => !publishing && allowed.includes(action);
  const outcomes = outcomesOf(ctx, post);
  const handles = joinNames(post.ig_collaborators.map(handleRun), ctx.lang);
  // The index in a media key keeps two items with the same address apart. Posting now is also
  // ruled out for a cancelled post, whatever the list allows. Facts with an empty value are
  // filtered out, so they leave no blank row. A scheduled post gets no posted lines, and a story
  // gets an empty caption.
  return {
    status: statusPill(ctx, post.status),
    chips: outcomes.map(({ platform, label, state }) => ({ platform, label, state })),
    media: post.media_items.map((item, at) => ({
      key: `${at}:${item.url}`,
      uri: pictureOf(item),
      badge: item.type === 'video' ? '▶' : null,
      tall: post.post_type === 'story',
    })),
    publishing,
    failures: outcomes
      .filter(({ state }) => state === 'failed')
      .map(({ platform, label, error }) => ({
        platform,
        title: t('social.failed_on', { platform: label }),
        message: dataText(ctx, error),
        retry: may(`retry_${platform}`) ? joined(label, t('login.try_again')) : null,
      })),
    actions: { postNow: may('publish_now') && post.status !== 'cancelled', edit: may('edit'), delete: may('delete') },
    facts: [
      { label: t('social.when_label'), value: when(ctx, post.scheduled_at) },
      { label: t('design.format'), value: formatLabel(ctx, post) },
      {
        label: t('social.tags'),
        value: joinNames(
          post.tags.map((tag) => captionText(ctx, tag)),
          ctx.lang,
        ),
      },
    ].filter(({ value }) => value),
    caption: post.post_type === 'story' ? '' : captionText(ctx, post.caption?.trim() ?? null),
    collab: handles ? t('social.collab_with', { handles }) : null,
    posted: post.status === 'scheduled' ? [] : outcomes.map(({ label, posted }) => ({ label, value: posted })),
    timeline: timelineOf(ctx, post, outcomes),
    ids: outcomes.filter((each) => each.post_id).map(({ label, post_id: id }) => ({ label, value: dataText(ctx, id) })),
    links: outcomes.flatMap(({ platform, post_id: id, permalink }) => {
      // A link needs both a post id and a permalink that secureLink accepts; otherwise the
      // platform adds nothing.
      const url = id && secureLink(permalink);
      return url ? { label: t(`social.open_on_${platform}`), url } : [];
    }),
    story,
  };
}
export type DetailView = ReturnType<typeof detailVM>;
