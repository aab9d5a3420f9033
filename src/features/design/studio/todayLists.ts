import { lookUp } from '@/core/feature/lookUp';
import { isolate } from '@/core/format/bidi';
import { addDays, baghdadDay, dayDiff } from '@/core/format/days';
import { counted } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { dateShort } from '@/core/format/when';
import { socialPostPath } from '@/features/social/links';
import type { PillRecord } from '@/ui/status/Pill';
import type { TileTone } from '@/ui/theme/tones';

import { clipped, nameIn } from '../desk/requestTexts';
import { type PillLook, pillOf } from '../desk/status';
import { studioBrandPath, studioRequestPath } from '../links';
import { timeOfDay, todayOf } from './rowTexts';
import type { PostSlots, SocialPosts } from './studioAnswers';

const SLOTS_MAX = 5;

export interface TodayListRow {
  readonly key: string;
  readonly title: string;
  readonly meta: string | null;
  readonly pill: PillRecord;
  readonly tile: TileTone;
  readonly target: string | null;
}

const SLOT_PILLS = {
  nominated: ['green', 'design.nominated'],
  waiting_pick: ['amber', 'design.waiting_for_a_pick'],
  scheduled: ['blue', 'design.scheduled'],
  locked_no_pick: ['stone', 'design.locked_no_pick_plain'],
} satisfies Record<string, PillLook>;
const SLOT_TILES = { red: 'red', green: 'blue', amber: 'amber', blue: 'green', stone: 'stone' } as const;

export function postSlotsVM(ctx: ViewContext, answer: PostSlots): TodayListRow[] {
  const today = todayOf(ctx, answer);
  return answer.slots
    .flatMap(({ id, state, slot_date: day, brand, request_id: request }) => {
      const late =
        state === 'nominated' && day < today && counted(ctx, 'design.slot_days_late', Math.max(1, dayDiff(day, today)));
      const pill: PillRecord | null = late ? { tone: 'red', label: late } : pillOf(ctx, lookUp(SLOT_PILLS, state));
      if (!pill || !brand?.name) return [];
      return {
        key: id,
        title: nameIn(ctx, brand.name),
        meta: dateShort(ctx, day),
        pill,
        tile: SLOT_TILES[pill.tone],
        target: request ? studioRequestPath(request) : studioBrandPath(brand.id, brand.name),
      };
    })
    .slice(0, SLOTS_MAX);
}

export function socialTodayVM(ctx: ViewContext, { items }: SocialPosts, today: string): TodayListRow[] {
  const keys = { [today]: 'design.today_at', [addDays(today, 1)]: 'design.tomorrow_at' } as const;
  return items.flatMap(({ id, status, scheduled_at: at, brand, post_type: type, caption }) => {
    const [key, name] = [lookUp(keys, baghdadDay(at)), nameIn(ctx, brand?.name)];
    if ((status ?? 'scheduled') !== 'scheduled' || !key || !name) return [];
    const isStory = type === 'story';
    return {
      key: id,
      title: isStory ? `${name} · ${ctx.t('design.posts_format_story')}` : name,
      meta: caption && !isStory ? isolate(clipped(caption.replace(/\s*\n.*/s, ''))) : null,
      pill: { tone: 'stone', label: ctx.t(key, { time: timeOfDay(ctx, at) }) },
      tile: 'stone',
      target: socialPostPath(id),
    } as const;
  });
}
