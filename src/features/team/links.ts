import { linkToRef, type PushLinks } from '@/core/nav/links';
import { pathOf } from '@/core/net/paths';

export const TASKS_PATH = '/manager-tasks';
export const NEW_TASK_PATH = '/manager-tasks/new';
export const taskPath = (id: string): string => pathOf(TASKS_PATH, id);

/** What colleagues say of each other. */
export const REVIEW360_PATH = '/review360';
export const REVIEW360_IDEA_PATH = '/review360/idea';
export const reviewFormPath = (id: string): string => pathOf('/review360/form', id);

export const teamPushLinks: PushLinks = { 'task.*': linkToRef('task', TASKS_PATH) };
