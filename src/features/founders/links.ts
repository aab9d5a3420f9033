/*
 * Holds the paths of the founders' area and decides which of them a push opens. The screens' paths
 * all grow from `FOUNDERS_HOME`, so a change there moves them together.
 */
import type { PushLink, PushLinks } from '@/core/nav/links';
import { pathOf, withQuery } from '@/core/net/paths';

export const FOUNDERS_HOME = '/founders';
export const FOUNDERS_TASKS_PATH = `${FOUNDERS_HOME}/tasks`;
export const FOUNDERS_HIDDEN_PATH = `${FOUNDERS_HOME}/hidden`;
export const FOUNDERS_ASK_PATH = `${FOUNDERS_HOME}/ask`;
export const REGULAR_HOME = '/';

export const foundersAlertPath = (id: string): string => pathOf(FOUNDERS_HOME, 'alert', id);

/** A thread of the assistant; "new" begins one. Parameters without a text are left out. */
export function foundersAskPath(thread: string, params: Readonly<Record<string, unknown>> = {}): string {
  // Of `{ from: '/founders', label: '', ctx: undefined }` only `from` is kept; objects and numbers
  // are dropped too, so callers have to turn them into text first.
  const given = Object.entries(params).filter(
    (entry): entry is [string, string] => Boolean(entry[1]) && typeof entry[1] === 'string',
  );
  return withQuery(pathOf(FOUNDERS_ASK_PATH, thread), Object.fromEntries(given));
}

/**
 * Wraps a link so that it gives null to anyone who is not a founder, before the inner link is run.
 */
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
