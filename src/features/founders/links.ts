import type { PushLink, PushLinks } from '@/core/nav/links';
import { pathOf } from '@/core/net/paths';

export const FOUNDERS_HOME = '/founders';
export const FOUNDERS_TASKS_PATH = `${FOUNDERS_HOME}/tasks`;

export const foundersAlertPath = (id: string): string => pathOf(FOUNDERS_HOME, 'alert', id);

const forFounders =
  (link: PushLink): PushLink =>
  (push, ref, options) =>
    options.isFounder ? link(push, ref, options) : null;

export const foundersPushLinks: PushLinks = {
  'founders.reminder': forFounders((_, ref) =>
    ref?.type === 'founders_alert' ? foundersAlertPath(ref.id) : FOUNDERS_TASKS_PATH,
  ),
  'founders.task_due': forFounders(() => FOUNDERS_TASKS_PATH),
  'founders.task_late': forFounders(() => FOUNDERS_TASKS_PATH),
};
