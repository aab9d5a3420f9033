import { dateRange } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';

import { type NewTaskForm, rangeOf } from '../data/newTaskForm';

const MODES = ['day', 'week', 'range'] as const;

export function newTaskVM({ t }: ViewContext, form: NewTaskForm) {
  const range = rangeOf(form);
  const count = form.people.length;
  return {
    modes: MODES.map((value) => ({ value, label: t(`tasks.mode_${value}`), selected: value === form.mode })),
    weekNote: form.mode === 'week' && range ? t('tasks.week_note', { date: dateRange(t, range.ends_on) }) : null,
    selected: count > 0 ? t('tasks.people_selected', { count }) : null,
  };
}
