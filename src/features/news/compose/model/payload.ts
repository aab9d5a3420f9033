import { wallToMs } from '@/core/format/days';

import { linkUrl } from '../../model/meetingLink';
import { BODY, MEMBERS, type NewsDraft, type Side, sidesOf, TITLE } from './draft';

/** One that cannot be made secure goes as it was typed, and is refused. */
export const normalLink = (text: string): string | null => linkUrl(text) ?? (text.trim() || null);

/** A side that is not wanted is null, whatever was typed in it. */
export function bothSides(draft: NewsDraft, fields: typeof TITLE | typeof BODY): Record<Side, string | null> {
  const textOf = (side: Side) => (sidesOf(draft).includes(side) && draft[fields[side]].trim()) || null;
  return { ar: textOf('ar'), en: textOf('en') };
}

function timeOf({ kind, date, start, place, link, remind }: NewsDraft) {
  if (kind === 'announcement') return {};
  if (kind === 'meeting') {
    const meeting = { date, start_time: start, end_time: null, place: place.trim() || null, link: normalLink(link) };
    return { meeting, reminders_enabled: remind };
  }
  const due = wallToMs(date, start);
  const dueAt = due === null ? null : new Date(due).toISOString().replace('.000', '');
  return { reminder_due_at: dueAt, reminders_enabled: remind };
}

function contentOf(draft: NewsDraft) {
  const body = bothSides(draft, BODY);
  return { title: bothSides(draft, TITLE), body: body.ar || body.en ? body : null, ...timeOf(draft) };
}

export function createPayload(draft: NewsDraft) {
  const { kind, audience: type } = draft;
  const audience =
    type === 'company' || type === 'reporting_tree' ? { type } : { type, ids: [...draft[MEMBERS[type]]] };
  return { kind, ...contentOf(draft), audience };
}

/** The kind and the audience of a published post stay. */
export const updatePayload = (draft: NewsDraft, id: string) => ({
  id,
  ...contentOf(draft),
  ...(draft.addPeople.length > 0 && { add_people: [...draft.addPeople] }),
});
