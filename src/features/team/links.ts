import { linkToRef, type PushLinks } from '@/core/nav/links';

/** What colleagues say of each other. */
export const REVIEW360_PATH = '/review360';

export const teamPushLinks: PushLinks = { 'task.*': linkToRef('task', '/manager-tasks') };
