import { addDays } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';
import type { ChoiceOption } from '@/ui/form/Chips';

import { today } from '../../../kit/words';

const DUES = ['in_1_week', 'in_2_weeks', 'end_of_month', 'another_date'] as const;
export type Due = (typeof DUES)[number];

/** What the manager has chosen so far. */
export interface Draft {
  readonly step: 0 | 1 | 2;
  readonly query: string;
  readonly courseId: string | null;
  readonly picked: readonly string[];
  readonly due: Due;
  /** The day of "another_date", as 2026-03-05. */
  readonly otherDate: string | null;
  readonly note: string;
}

/** Of a course that was chosen before the flow was opened, only the people are missing. */
export const newDraft = (courseId: string | null): Draft => ({
  step: courseId ? 1 : 0,
  query: '',
  courseId,
  picked: [],
  due: 'in_2_weeks',
  otherDate: null,
  note: '',
});

const monthEnd = (day: string): string => addDays(`${addDays(`${day.slice(0, 7)}-28`, 4).slice(0, 7)}-01`, -1);

export function dueOf(ctx: ViewContext, { due, otherDate }: Pick<Draft, 'due' | 'otherDate'>): string | null {
  const day = today(ctx);
  switch (due) {
    case 'in_1_week':
      return addDays(day, 7);
    case 'in_2_weeks':
      return addDays(day, 14);
    case 'end_of_month':
      // never today: on the last day of a month it is the end of the next one
      return monthEnd(addDays(day, 1));
    case 'another_date':
      return otherDate;
  }
}

/** The server takes no day that is further away. */
const LAST_DUE_DAYS = 180;
export const dueBounds = (ctx: ViewContext) => ({
  min: addDays(today(ctx), 1),
  max: addDays(today(ctx), LAST_DUE_DAYS),
});

export function validDue(ctx: ViewContext, day: string | null): day is string {
  const { min, max } = dueBounds(ctx);
  return day !== null && day >= min && day <= max;
}

export const dueChips = ({ t }: ViewContext, { due }: Draft): readonly ChoiceOption<Due>[] =>
  DUES.map((value) => ({ value, label: t(`training.${value}`), selected: value === due }));
