import { dayOf, listOf, recordOf } from '@/core/feature/parse';

// Read by the Services tab and by the settings, so no schema may hang on it.

export const HOME_READ = '/training/home';

/** The due days of the employee's courses, the nearest first. */
export const dueDaysOf = (home: unknown): readonly string[] =>
  listOf(recordOf(home)['assigned'], (course) => dayOf(recordOf(course)['due_on'])).toSorted();

/** Whether the team sees the employee on its board; null when the answer doesn't say. */
export function boardVisibleOf(home: unknown): boolean | null {
  const visible = recordOf(home)['board_visible'];
  return typeof visible === 'boolean' ? visible : null;
}
