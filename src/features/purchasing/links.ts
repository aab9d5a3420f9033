import { linkToRef, type PushLinks } from '@/core/nav/links';

export const purchasingPushLinks: PushLinks = { 'po.task_reminder': linkToRef('po_task', '/po/task', '/po/tasks') };
