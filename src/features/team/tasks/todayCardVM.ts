/*
 * Turns the two counts and the right to give tasks into the lines of the Today card, and joins the
 * same lines into one accessibility text.
 */
import type { ViewContext } from '@/core/format/viewContext';
import { joinA11y } from '@/ui/text/joinA11y';

import type { TasksData } from './data/parseTasks';

/** Null for somebody who has no task and can give none. */
export function todayCardVM({ t }: ViewContext, data: TasksData) {
  const { open_count: opens, review_count: reviews, can_assign: canGive } = data;
  if (opens + reviews === 0 && !canGive) return null;
  const title = t('tasks.title');
  const open = opens > 0 ? t('tasks.chip_open_count', { count: opens }) : null;
  const review = reviews > 0 ? t('tasks.chip_to_review', { count: reviews }) : null;
  // Offered only when there is nothing to count. Both counts are zero here, so the early return
  // has already made sure that `canGive` is true.
  const give = open || review ? null : t('tasks.today_give');
  return { title, open, review, give, canGive, a11y: joinA11y(title, open, review, give) };
}
