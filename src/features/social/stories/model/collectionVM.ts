import { lookUp } from '@/core/feature/lookUp';
import { weekdayShort } from '@/core/format/days';
import { counted, iso } from '@/core/format/figures';
import { joined, joinNames } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { when } from '@/core/format/when';
import type { PillRecord } from '@/ui/status/Pill';

import { PLATFORMS } from '../../data/platforms';
import { dataText, platformMarks, platformName, secureLink } from '../../kit/words';
import { socialCollectionPath } from '../../links';
import type { Collection, Run } from '../data/collection';
import { presetOf } from './collectionForm';

const RUN_PILLS = {
  success: ['green', 'design.posted'],
  partial: ['amber', 'social.run_partial'],
  failed: ['red', 'news.couldnt_publish'],
} as const;

export const storyCount = (ctx: ViewContext, count: number | null): string | null =>
  count === 0 ? ctx.t('social.no_stories') : counted(ctx, 'social.stories_count', count);

export function collectionRowVM(ctx: ViewContext, collection: Collection, withTime = true) {
  const { schedule_days: days, is_active: isActive } = collection;
  const preset = presetOf(days);
  const dayNames = preset
    ? ctx.t(preset.key)
    : joinNames(
        days.map((day) => weekdayShort(ctx.t, day)),
        ctx.lang,
      );
  const status: PillRecord = isActive
    ? { tone: 'green', label: ctx.t('social.active') }
    : { tone: 'stone', label: ctx.t('social.paused') };
  return {
    target: socialCollectionPath(collection.id),
    name: dataText(ctx, collection.name),
    meta: joined(dayNames, withTime && iso(ctx, collection.time)),
    stories: storyCount(ctx, collection.story_count),
    status,
    platforms: platformMarks(ctx, collection.platforms),
    resume: isActive ? null : ctx.t('social.resume'),
  };
}
export type CollectionRow = ReturnType<typeof collectionRowVM>;

export function runRowVM(ctx: ViewContext, run: Run) {
  const pill = lookUp(RUN_PILLS, run.status);
  return {
    at: when(ctx, run.ran_at),
    status: pill ? { tone: pill[0], label: ctx.t(pill[1]) } : null,
    link: secureLink(run.facebook.permalink),
    errors: PLATFORMS.filter((name) => run[name].error).map(
      (name) => `${platformName(ctx, name)}: ${dataText(ctx, run[name].error)}`,
    ),
  };
}
