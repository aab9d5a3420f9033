/*
 * Finds what is wrong with a draft, both from its own content and from what the server refused.
 * checkAudience and checkContent test the draft itself, while serverErrs translates the server's
 * field names and codes into the same DraftError shape, so errorText can show either kind for a
 * field. Errors hold text keys and numbers, and become words of a language only in errorText.
 */
import { wallToMs } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { InvalidField } from '@/core/sync/pull/readState';

import { BODY, LIMITS, MEMBERS, needsText, type NewsDraft, type Side, sidesOf, TITLE } from './draft';
import { normalLink } from './payload';

type Field = 'audience' | `title_${Side}` | `text_${Side}` | 'when' | 'end' | 'place' | 'link';

export interface DraftError {
  readonly field: Field;
  readonly key: TextKey;
  readonly params?: Readonly<Record<string, number>>;
}

/** The first thing that is wrong with a field. */
export function errorText({ t }: ViewContext, errors: readonly DraftError[], field: Field): string | null {
  const error = errors.find((each) => each.field === field);
  return error ? t(error.key, { ...error.params }) : null;
}

const SECURE_HOST = /^https:\/\/[a-z\d-]+(\.[a-z\d-]+)+(:\d+)?([/?#]\S*)?$/i;

export function linkValid(text: string): boolean {
  // The length is measured on the normalised link, so a scheme added by normalLink counts towards
  // the 500.
  const link = normalLink(text);
  return link !== null && link.length <= LIMITS.link && SECURE_HOST.test(link);
}

const NO_TIME: DraftError = { field: 'when', key: 'news.error_date_time_required' };
const EARLY_END: DraftError = { field: 'end', key: 'news.error_end_before_start' };
const NOWHERE: DraftError = { field: 'place', key: 'news.error_place_or_link_required' };
const BAD_LINK: DraftError = { field: 'link', key: 'news.error_link_invalid' };
const noTitle = (side: Side): DraftError => ({ field: `title_${side}`, key: `news.error_title_${side}_required` });
const noText = (side: Side): DraftError => ({ field: `text_${side}`, key: `news.error_text_${side}_required` });
const longTitle = (side: Side): DraftError => ({
  field: `title_${side}`,
  key: 'news.error_title_too_long',
  params: { count: LIMITS.title },
});
const tooLong = (field: Field, max: number): DraftError => ({ field, key: 'services.error_too_long', params: { max } });
const inPast = ({ kind }: NewsDraft): DraftError => ({
  field: 'when',
  key: kind === 'meeting' ? 'news.error_meeting_in_past' : 'news.error_due_in_past',
});
/**
 * MEMBERS supplies the ending of the key, such as 'brands'. An audience without a member list can
 * still get here through serverError, and falls back to 'teams'.
 */
const nobody = ({ audience }: NewsDraft): DraftError => ({
  field: 'audience',
  key: `news.error_audience_${MEMBERS[audience === 'brand' || audience === 'people' ? audience : 'team']}`,
});

export function checkAudience(draft: NewsDraft): readonly DraftError[] {
  const { audience } = draft;
  const isEmpty = audience !== 'company' && audience !== 'reporting_tree' && draft[MEMBERS[audience]].length === 0;
  return isEmpty ? [nobody(draft)] : [];
}

export function checkContent(draft: NewsDraft, now: number): readonly DraftError[] {
  const { kind, start, end, place, link } = draft;
  const errors: DraftError[] = [];
  for (const side of sidesOf(draft)) {
    // Spaces alone count as missing, and 120 trimmed characters pass where 121 do not.
    const { length } = draft[TITLE[side]].trim();
    if (length === 0) errors.push(noTitle(side));
    if (length > LIMITS.title) errors.push(longTitle(side));
  }
  if (needsText(draft))
    errors.push(...sidesOf(draft).flatMap((side) => (draft[BODY[side]].trim() ? [] : noText(side))));
  if (kind === 'announcement') return errors;

  const at = wallToMs(draft.date, start);
  if (at === null) errors.push(NO_TIME);
  else if (at <= now) errors.push(inPast(draft));
  if (kind !== 'meeting') return errors;

  // Zero-padded clock strings sort as text in time order: an end of '10:00' with a start of
  // '11:00' is refused. A null end skips the test.
  if (start && end && end <= start) errors.push(EARLY_END);
  if (!place.trim() && !link.trim()) errors.push(NOWHERE);
  if (link.trim() && !linkValid(link)) errors.push(BAD_LINK);
  return errors;
}

/** The order matters: "meeting.link" is about the link, not about the time. */
function serverError({ field, code }: InvalidField, draft: NewsDraft): DraftError | null {
  // A field name without the ending 'en' is taken as Arabic.
  const side = field.endsWith('en') ? 'en' : 'ar';
  const isLong = code === 'too_long';
  if (field === 'audience')
    return code === 'empty_audience' ? { field, key: 'news.error_reach_changed', params: { count: 0 } } : nobody(draft);
  if (field.startsWith('title')) return isLong ? longTitle(side) : noTitle(side);
  if (field.startsWith('body')) return isLong ? tooLong(`text_${side}`, LIMITS.body) : noText(side);
  if (field.includes('link')) return BAD_LINK;
  if (field.includes('place')) return isLong ? tooLong('place', LIMITS.place) : NOWHERE;
  if (field.includes('end_time')) return EARLY_END;
  if (field.startsWith('meeting') || field === 'reminder_due_at') return code === 'in_past' ? inPast(draft) : NO_TIME;
  return null;
}

/**
 * A field that serverError does not know yields null and is dropped, so the list can be empty
 * although the server named a field.
 */
export const serverErrs = (fields: readonly InvalidField[], draft: NewsDraft): readonly DraftError[] =>
  fields.flatMap((field) => serverError(field, draft) ?? []);
