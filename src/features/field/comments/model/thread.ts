import { isolate } from '@/core/format/bidi';
import { baghdadParts } from '@/core/format/dates';
import { addDays, baghdadDay } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';

import { clockOf, isolated, namesOf } from '../../reading/calls';
import type { QueuedComment } from '../data/threadWrites';
import type { ThreadPerson, VisitThread } from '../data/visitThread';

/** In days; 0 stands for none. */
export const REMIND_CHOICES = [0, 1, 3, 7] as const;

const nameOf = (ctx: ViewContext, person: ThreadPerson | null): string =>
  person ? run(namesOf(person), ctx.lang) : '';

const slashDate = ({ day, month }: { readonly day: number; readonly month: number }): string => `${day}/${month}`;

export function threadHeaderVM(ctx: ViewContext, { client_name, rep, date, start_at }: VisitThread) {
  const day = dayParts(date);
  return {
    client: isolated(client_name?.trim() ?? null) ?? ctx.t('field.daily_unnamed_client'),
    meta: joined(nameOf(ctx, rep), day && isolate(`${slashDate(day)}/${day.year}`), isolated(clockOf(start_at))),
  };
}

/** The clock alone for today. */
function timeOf({ now }: ViewContext, at: string | null): string | null {
  const [clock, parts] = [clockOf(at), baghdadParts(at ?? '')];
  if (!clock || !parts) return clock;
  return isolate(baghdadDay(at ?? '') === baghdadDay(now) ? clock : `${slashDate(parts)} ${clock}`);
}

export function commentVMs(ctx: ViewContext, { comments }: VisitThread, queued: readonly QueuedComment[] = []) {
  return [
    ...comments.map(({ id, body, at, mine, is_rep, author }) => ({
      key: id,
      mine,
      who: mine ? null : joined(nameOf(ctx, author), is_rep && ctx.t('field.visitcomments_the_rep')),
      body,
      time: timeOf(ctx, at),
      queued: false,
    })),
    ...queued.map(({ key, body }) => ({
      key,
      mine: true,
      who: null,
      body,
      time: ctx.t('field.visitcomments_sending'),
      queued: true,
    })),
  ];
}

export type CommentView = ReturnType<typeof commentVMs>[number];

export const remindDay = (now: number, days: number): string | null =>
  days > 0 ? addDays(baghdadDay(now), days) || null : null;

export function remindLabel(ctx: ViewContext, day: string | null): string | null {
  const parts = dayParts(day);
  return parts && ctx.t('field.mymark_remind_on_n1', { n1: isolate(slashDate(parts)) });
}
