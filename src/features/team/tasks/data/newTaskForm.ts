import { addDays, weekdayOf } from '@/core/format/days';

import { BODY_MAX } from './limits';

const THURSDAY = 4;

export interface NewTaskForm {
  readonly body: string;
  readonly people: readonly string[];
  /** One day, the rest of the working week, or from a day to a day. */
  readonly mode: 'day' | 'week' | 'range';
  readonly today: string;
  /** Null is today. */
  readonly from: string | null;
  readonly to: string | null;
}

export interface TaskDays {
  readonly starts_on: string;
  readonly ends_on: string;
}

export function rangeOf({ mode, today, from, to }: NewTaskForm): TaskDays | null {
  if (mode === 'week') return { starts_on: today, ends_on: addDays(today, (THURSDAY - weekdayOf(today) + 7) % 7) };
  const first = from ?? today;
  const last = mode === 'day' ? first : to;
  return last && last >= first ? { starts_on: first, ends_on: last } : null;
}

/** Null for a form that is not ready. */
export function createPayload(form: NewTaskForm) {
  const body = form.body.trim();
  const days = rangeOf(form);
  return body && body.length <= BODY_MAX && form.people.length > 0 && days
    ? { body, people: form.people, ...days }
    : null;
}

export const canPost = (form: NewTaskForm): boolean => createPayload(form) !== null;
