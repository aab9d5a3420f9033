/**
 * The names under which task changes are queued, grouped so that readers of the outbox can filter
 * by them.
 */
export const TASK_CREATE = 'task.create';
export const TASK_DONE = 'task.done';
export const TASK_DECIDE = 'task.decide';
export const TASK_EDIT_DATES = 'task.edit_dates';
export const TASK_REMOVE = 'task.remove';

/** The mutations that change an existing task. */
export const TASK_EDITS = [TASK_DONE, TASK_DECIDE, TASK_EDIT_DATES, TASK_REMOVE] as const;
/**
 * Creation is listed only here, since its payload has no `task_id` to match a row by.
 */
export const TASK_MUTATIONS = [TASK_CREATE, ...TASK_EDITS] as const;
