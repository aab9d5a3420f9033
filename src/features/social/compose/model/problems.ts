import { wallToMs } from '@/core/format/days';
import { formatNumber } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

import type { Platform } from '../../data/platforms';
import type { SocialBrand } from '../../data/socialBrand';
import { captionMax, CAROUSEL_MIN, carouselMax, COLLABORATORS_MAX } from '../../media/limits';
import { canCollaborate, hasCaption, type SocialDraft, stepsOf, toCollection } from './draft';

/** Each with its section and its text. "uploading" has none: the screen tells how far the files are. */
const PROBLEMS = {
  brand_platform: ['brand', 'social.err_brand_platform'],
  collection: ['collection', 'social.no_active_collection'],
  story_one_image: ['media', 'social.err_story_one_image'],
  video_one: ['media', 'social.err_video_one'],
  no_mixed: ['media', 'social.err_no_mixed'],
  carousel_count: ['media', 'social.err_carousel_count'],
  ig_needs_image: ['media', 'social.err_ig_needs_image'],
  upload_failed: ['media', 'services.couldnt_send'],
  uploading: ['media', null],
  caption_required: ['caption', 'social.err_caption_required'],
  caption_too_long: ['caption', 'services.error_too_long'],
  collaborators: ['collaborators', 'social.collaborators_hint'],
  in_past: ['when', 'news.error_meeting_in_past'],
} as const;
export type Problem = keyof typeof PROBLEMS;

const STEPS = { brand: 0, collection: 0, media: 1, caption: 1, collaborators: 1, when: 2 } as const;
export type SectionTexts = Partial<Record<keyof typeof STEPS, string>>;
export const stepOf = (problem: Problem): number => STEPS[PROBLEMS[problem][0]];

function countProblem({ type, format, platforms, media }: SocialDraft): Problem | null {
  const count = media.length;
  const videos = media.filter(({ kind }) => kind === 'video').length;
  if (type === 'story') return count !== 1 || videos > 0 ? 'story_one_image' : null;
  if (type === 'video') return count !== 1 || videos !== 1 ? 'video_one' : null;
  if (videos > 0) return 'no_mixed';
  if (format === 'carousel' ? count < CAROUSEL_MIN || count > carouselMax(platforms) : count > 1)
    return 'carousel_count';
  return count === 0 && platforms.includes('instagram') ? 'ig_needs_image' : null;
}

function uploadProblem({ media }: SocialDraft): Problem | null {
  if (media.some(({ state }) => state === 'failed')) return 'upload_failed';
  return media.some(({ state, coverBusy }) => state === 'uploading' || coverBusy) ? 'uploading' : null;
}

function captionProblem(draft: SocialDraft): Problem | null {
  if (!hasCaption(draft)) return null;
  if (draft.caption.length > captionMax(draft.platforms)) return 'caption_too_long';
  return draft.type === 'feed' && draft.media.length === 0 && !draft.caption.trim() ? 'caption_required' : null;
}

function placeProblem(draft: SocialDraft, brand: SocialBrand | undefined): Problem | null {
  if (!brand || brand.brand_id !== draft.brandId) return 'brand_platform';
  if (toCollection(draft)) return draft.collectionId ? null : 'collection';
  return draft.platforms.length > 0 && draft.platforms.every((platform) => brand[platform]) ? null : 'brand_platform';
}

/** Of all steps, in their order. */
export function allProblems(draft: SocialDraft, brand: SocialBrand | undefined, now: number): Problem[] {
  const isScheduled = stepsOf(draft) > 2 && draft.mode === 'schedule';
  const found: (Problem | null)[] = [
    placeProblem(draft, brand),
    countProblem(draft),
    uploadProblem(draft),
    captionProblem(draft),
    canCollaborate(draft) && draft.collaborators.length > COLLABORATORS_MAX ? 'collaborators' : null,
    isScheduled && (wallToMs(draft.day, draft.time) ?? 0) <= now ? 'in_past' : null,
  ];
  return found.filter((problem) => problem !== null);
}

/** The first problem of each section, in words. */
export function sectionTexts(
  ctx: ViewContext,
  problems: readonly Problem[],
  platforms: readonly Platform[],
): SectionTexts {
  const texts: SectionTexts = {};
  for (const problem of problems) {
    const [section, key] = PROBLEMS[problem];
    const max = formatNumber(section === 'caption' ? captionMax(platforms) : carouselMax(platforms), ctx.lang);
    if (key) texts[section] ??= ctx.t(key, { max });
  }
  return texts;
}
