import type { Failure } from '@/core/feature/failureOf';
import { lookUp } from '@/core/feature/lookUp';
import type { ViewContext } from '@/core/format/viewContext';
import type { InvalidField } from '@/core/sync/pull/readState';

import type { Platform } from '../data/platforms';
import { refusalText } from '../kit/refusalText';
import { type Problem, type SectionTexts, sectionTexts, stepOf } from './model/problems';

export interface SendErrors {
  readonly bySection: SectionTexts;
  readonly banner: string | null;
  /** The earliest one that holds a problem. */
  readonly step: number | null;
}
export const NO_ERRORS: SendErrors = { bySection: {}, banner: null, step: null };

const MEDIA_CODES = {
  mixed: 'no_mixed',
  story_one_image: 'story_one_image',
  video_one: 'video_one',
  ig_needs_image: 'ig_needs_image',
} as const;

function fieldProblem({ field, code }: InvalidField): Problem | null {
  if (code === 'not_editable') return null;
  const problems = {
    brand_id: 'brand_platform',
    platforms: 'brand_platform',
    caption: code === 'too_long' ? 'caption_too_long' : 'caption_required',
    media_items: lookUp(MEDIA_CODES, code) ?? 'carousel_count',
    scheduled_at: code === 'not_allowed' ? null : 'in_past',
    ig_collaborators: 'collaborators',
  } as const;
  return lookUp(problems, field) ?? null;
}

function fieldBanner({ field, code }: InvalidField) {
  if (code === 'not_editable') return 'social.edit_locked' as const;
  return field === 'mime' || field === 'size' ? ('social.media_limits' as const) : null;
}

/** Where a refusal of the server belongs. With `mode` "now" there is no time to correct, so that goes to the banner. */
export function sendErrors(
  ctx: ViewContext,
  failure: Failure,
  platforms: readonly Platform[],
  mode = 'schedule',
): SendErrors {
  if (failure.kind !== 'invalid') return { ...NO_ERRORS, banner: refusalText(ctx, failure) };
  const named = failure.fields.flatMap((field) => fieldProblem(field) ?? []);
  const problems = named.filter((problem) => mode !== 'now' || problem !== 'in_past');
  const [key] = [
    ...failure.fields.flatMap((field) => fieldBanner(field) ?? []),
    ...(named.length > problems.length ? (['news.error_meeting_in_past'] as const) : []),
    ...(problems.length === 0 ? (['services.couldnt_send'] as const) : []),
  ];
  return {
    bySection: sectionTexts(ctx, problems, platforms),
    banner: key ? ctx.t(key) : null,
    step: problems.length > 0 ? Math.min(...problems.map(stepOf)) : null,
  };
}
