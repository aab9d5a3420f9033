import { flagOf, isRecord, listOf, membersOf, numberOrZero, recordOf, textOf } from '@/core/feature/parse';

import { type Read, withIds } from './fields';

export const readHome = withIds(['user_id'], (wire) => ({
  ...membersOf(wire, textOf, ['full_name', 'full_name_ar']),
  work_only: flagOf(wire['work_only']),
  ...membersOf(wire, (list) => listOf(list, textOf), ['roles', 'permissions']),
  tasks: isRecord(wire['tasks'])
    ? membersOf(wire['tasks'], numberOrZero, ['mine', 'mine_overdue', 'queue', 'queue_overdue'])
    : null,
}));
/** The employee's account on the purchase-order side. Its `user_id` is not the app's id of the employee. */
export type PoHome = Read<typeof readHome>;

export function readNotifySettings(value: unknown) {
  const wire = recordOf(value);
  if (!['notify_app', 'notify_telegram', 'notify_email'].some((name) => Object.hasOwn(wire, name))) return null;
  return {
    notify_app: wire['notify_app'] !== false,
    app_linked: wire['app_linked'] !== false,
    ...membersOf(wire, flagOf, ['notify_telegram', 'notify_email']),
    ...membersOf(wire, textOf, ['telegram_chat_id', 'notify_email_address']),
  };
}
export type PoNotifySettings = Read<typeof readNotifySettings>;
