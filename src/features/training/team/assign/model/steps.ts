/*
 * Works out from the draft what the course list, the foot button and the closing summary show, and
 * what is sent in the end. Nothing is kept between calls: picks pass through effectivePicked each
 * time, so button, summary and payload count the same people. The button of the last step is
 * enabled exactly when payloadOf gives a payload.
 */
import { counted } from '@/core/format/figures';
import type { BilingualName } from '@/core/format/names';
import { searchIncludes } from '@/core/format/search';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';

import { cleanNote } from '../../../data/actions';
import type { CourseRow } from '../../../data/courses';
import type { TeamBoard } from '../../../data/team';
import { minutes, text } from '../../../kit/words';
import { personName } from '../../model/figures';
import { type Draft, dueOf, validDue } from './draft';
import { effectivePicked, PEOPLE_MAX } from './people';

/** Searched in both languages, whichever the app speaks. */
export const courseChoices = (ctx: ViewContext, courses: readonly CourseRow[], { query, courseId }: Draft) =>
  courses.flatMap(({ course_id: key, title, est_minutes: time }) => {
    const name = text(ctx, title);
    // A course for which text gives nothing is left out whatever the query. A title missing in one
    // language adds an empty string, so the word "undefined" can never match.
    const isFound = name && searchIncludes(`${title?.ar ?? ''} ${title?.en ?? ''}`, query);
    return isFound ? [{ key, title: name, meta: minutes(ctx, time), selected: key === courseId }] : [];
  });

/** What is sent; null while something is missing. */
export function payloadOf(ctx: ViewContext, draft: Draft, team: TeamBoard | null) {
  const [employeeIds, dueOn] = [effectivePicked(draft, team), dueOf(ctx, draft)];
  const { courseId } = draft;
  // Too many people give null, not a shortened list. validDue also narrows dueOn to a string for
  // the return below.
  if (!courseId || !fits(employeeIds) || !validDue(ctx, dueOn)) return null;
  return { courseId, employeeIds, dueOn, note: cleanNote(draft.note) };
}

/**
 * 1 and 50 people pass, 0 and 51 do not.
 */
const fits = ({ length }: readonly string[]): boolean => length > 0 && length <= PEOPLE_MAX;

function stepValid(ctx: ViewContext, draft: Draft, team: TeamBoard | null): boolean {
  if (draft.step === 0) return draft.courseId !== null;
  // The last step checks course and people again, because a newer board may have dropped picks
  // that were fine one step earlier.
  return draft.step === 1 ? fits(effectivePicked(draft, team)) : payloadOf(ctx, draft, team) !== null;
}

/** The button at the foot of each step. */
export function stickyVM(ctx: ViewContext, draft: Draft, team: TeamBoard | null) {
  const { t } = ctx;
  const disabled = !stepValid(ctx, draft, team);
  if (draft.step === 0)
    return { label: t('training.next_people'), note: disabled ? t('training.choose_course') : null, disabled };
  if (draft.step === 2) return { label: t('training.assign'), note: t('training.assign_push_note'), disabled };
  const { length } = effectivePicked(draft, team);
  const people = counted(ctx, 'training.n_people', length);
  // Counts only picks that are still free. With none the button is disabled, yet the note stays
  // the usual one.
  const note = length > PEOPLE_MAX ? t('training.too_many_people', { max: PEOPLE_MAX }) : t('training.can_go_back');
  return { label: t('training.next_due', { people }), note, disabled };
}

export function summaryVM(ctx: ViewContext, draft: Draft, team: TeamBoard | null, course: BilingualName | null) {
  const ids = new Set(effectivePicked(draft, team));
  // Filtering the board puts the names in its order, not in the order of picking.
  const chosen = team?.people.filter(({ employee }) => ids.has(employee.employee_id)) ?? [];
  const names = chosen.map(({ employee }) => personName(ctx, employee).name).filter(Boolean);
  return {
    course: text(ctx, course),
    due: dayMonth(ctx, dueOf(ctx, draft)),
    people: ids.size > 0 ? counted(ctx, 'training.n_people', ids.size) : null,
    names: names.join(' · ') || null,
  };
}
