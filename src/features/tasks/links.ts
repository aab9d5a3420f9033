import { linkToRef, type PushLinks } from '@/core/nav/links';

export const tasksPushLinks: PushLinks = { 'task.*': linkToRef('task', '/manager-tasks') };
