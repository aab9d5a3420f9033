/*
 * Holds the area's routes: fixed screens as constants, and builders that join an id or key to a
 * base path through pathOf. The push entry ties a task reminder to a task's path and hands over
 * the task list's path as well.
 */
import { linkToRef, type PushLinks } from '@/core/nav/links';
import { pathOf } from '@/core/net/paths';

export const PO_PATHS = {
  connect: '/po/connect',
  tasks: '/po/tasks',
  orders: '/po/orders',
  permits: '/po/permits',
  owner: '/po/owner',
  files: '/po/files',
  newTask: '/po/task/new',
  today: '/po/today',
  registration: '/po/registration',
  notify: '/po/notify',
} as const;

export const poTaskPath = (id: string): string => pathOf('/po/task', id);
export const poOrderPath = (id: string): string => pathOf('/po/order', id);
export const poPermitPath = (key: string): string => pathOf('/po/permit', key);
export const poApprovalPath = (id: string): string => pathOf('/po/approval', id);
/**
 * The order id is part of the path, while the number travels in the query, as in "?n=2".
 */
export const poInvoicePath = (poId: string, n: number): string => `${pathOf('/po/invoice', poId)}?n=${n}`;

export const purchasingPushLinks: PushLinks = { 'po.task_reminder': linkToRef('po_task', '/po/task', PO_PATHS.tasks) };
