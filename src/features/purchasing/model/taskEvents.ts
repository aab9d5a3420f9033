/*
 * Turns a task's events into timeline rows with a text, an optional note and a line on who and
 * when. Structured meta is preferred, and the text of older events is parsed where meta lacks a
 * value. Events that match no known form fall through to the server's fixed sentences and then to
 * their own text. What the server or a user wrote is isolated before it joins a translated
 * sentence.
 */
import { lookUp } from '@/core/feature/lookUp';
import { oneOf } from '@/core/feature/parse';
import { isolate, isolateText } from '@/core/format/bidi';
import { baghdadDay } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { when } from '@/core/format/when';
import type { TextKey } from '@/core/lang/i18n';

import { type PoEventMeta, type PoTaskEvent, REG_STAGES } from '../data/task';
import { dateText, dayIn } from './dayMath';
import { isolated, pickName } from './names';

/**
 * Keys must be in lower case with no space after "lab result:", because the lookup brings the text
 * into that form first.
 */
const SYSTEM_TEXTS = {
  'created automatically': 'po.ev_auto_created',
  'step opened': 'po.ev_step_opened',
  'permit application started': 'po.ev_permit_started',
  'created, waiting for the earlier steps': 'po.ev_waiting_earlier',
  'moved from the old task list': 'po.ev_legacy',
  'cancelled: the order was cancelled': 'po.ev_cancel_order',
  'lab result:passed': 'po.ev_lab_passed',
  'lab result:failed': 'po.ev_lab_failed',
  'lab result:not set': 'po.ev_lab_unset',
} as const;

/** The server writes its own events in English. */
function systemEventText(eventType: string, text: string | null): { key: TextKey; vars?: { reason: string } } | null {
  const words = text?.trim() ?? '';
  if (eventType === 'assignee' && !words) return { key: 'po.ev_assignee' };
  // The table goes before the pattern below, so a cancelled order gets its own sentence and not
  // the general one with a reason.
  const key = lookUp(SYSTEM_TEXTS, words.toLowerCase().replace(/^lab result:\s*/, 'lab result:'));
  if (key) return { key };
  // The class [\s\S] lets a reason run over several lines, where a dot would stop at the first
  // break.
  const reason = /^cancelled: ([\s\S]+)/i.exec(words)?.[1];
  return reason ? { key: 'po.ev_cancelled_why', vars: { reason } } : null;
}

/** The day on which it happened, where that is not the day on which it was written. */
function happenedOn(meta: PoEventMeta | null, createdAt: string | null, now: number): string | null {
  const date = meta?.date ?? null;
  // Only a plain calendar day passes the first test. A comment written at 00:30 on 10 March in
  // Baghdad about 9 March returns the 9th; one about the 10th returns null. Without a creation
  // time, the day is compared with today.
  return dayIn(date) === date && date !== baghdadDay(createdAt ?? now) ? date : null;
}

/** Older events have only a text: "added helper: Zaid". */
function parsePeopleText(text: string) {
  // Without a match all three parts are undefined, and the caller falls back to other wording.
  const [, action, role, name] = /^(added|removed) (helper|follower):? (.+)/i.exec(text.trim()) ?? [];
  return {
    action: oneOf(action?.toLowerCase(), ['added', 'removed'] as const),
    role: oneOf(role?.toLowerCase(), ['helper', 'follower'] as const),
    name,
  };
}

/**
 * Text without an arrow comes back whole and trimmed, so a bare stage name still works.
 */
const afterArrow = (text: string): string => text.split('->').at(-1)?.trim() ?? '';

/** Older events have only a text: "old -> new | reason". */
function dueWords({ t, lang }: ViewContext, meta: PoEventMeta | null, text: string) {
  // Everything after the first separator is the reason: "None -> 2026-03-12 | ship | late" leaves
  // "ship | late", joined again below.
  const [days = '', ...reasons] = text.split(' | ');
  const [old, next] = days.split('->').map((day) => dayIn(day.trim()));
  // Meta wins over the parsed text. An old value such as "None" is no day and leaves `from` empty,
  // which selects the wording for a first date.
  const [from, to] = [dateText(meta?.old ?? old, lang), dateText(meta?.new ?? next, lang) ?? '—'];
  return {
    text: t(from ? 'po.ev_due_moved' : 'po.ev_due_set', { from, to }),
    note: meta?.reason ?? reasons.join(' | '),
  };
}

function wordsOf(
  ctx: ViewContext,
  { event_type: type, meta, ...event }: PoTaskEvent,
): { text: string; note?: string | null } | null {
  const { t, lang } = ctx;
  const text = event.text ?? '';
  // A comment that also moved the due date carries that change as its note.
  if (type === 'comment') return { text: isolateText(text), note: meta?.new && dueWords(ctx, meta, '').text };
  if (type === 'due') return dueWords(ctx, meta, text);
  if (type === 'stage') {
    const word = meta?.stage ?? afterArrow(text);
    // A stage outside the known list is shown as it came instead of being lost.
    const stage = oneOf(word, REG_STAGES);
    return { text: t('po.ev_stage', { stage: stage ? t(`po.rs_${stage}`) : isolate(word) }), note: meta?.note };
  }
  // A status event without an arrow goes on to the general handling below.
  if (type === 'status' && text.includes('->')) {
    const status = oneOf(afterArrow(text), ['open', 'in_progress', 'done', 'cancelled'] as const);
    return { text: t('po.ev_status', { status: status ? t(`po.st_${status}`) : isolate(afterArrow(text)) }) };
  }
  if (type === 'people') {
    const parsed = parsePeopleText(text);
    const [action, role] = [meta?.action ?? parsed.action, meta?.kind ?? parsed.role];
    const name = isolate(pickName(meta?.name ?? parsed.name, meta?.name_ar, lang) || '—');
    // If action or role is known from neither source, the raw text is used further down.
    if (action && role) return { text: t(`po.ev_${action}_${role}`, { name }) };
  }
  const system = systemEventText(type, text);
  if (system) return { text: t(system.key, { reason: isolated(system.vars?.reason) }) };
  if (text) return { text: isolateText(text) };
  // Of the events that reach this point without text, only "created" still says something; null
  // removes the row.
  return type === 'created' ? { text: t('po.ev_created') } : null;
}

/** Newest first. */
export const taskTimeline = (ctx: ViewContext, events: readonly PoTaskEvent[]) =>
  events.toReversed().flatMap((event) => {
    const words = wordsOf(ctx, event);
    if (!words) return [];
    const date = dateText(happenedOn(event.meta, event.created_at, ctx.now), ctx.lang);
    const actor = isolated(pickName(event.actor_name, event.actor_name_ar, ctx.lang));
    const meta = joined(actor, when(ctx, event.created_at), date && ctx.t('po.happened_on', { date }));
    return [
      { id: event.id, isComment: event.event_type === 'comment', text: words.text, note: words.note || null, meta },
    ];
  });
