import { isRecord, recordOf } from '@/core/feature/parse';

import { flags, numbersOrZero, type Read, textLists, texts, withIds } from './fields';

export const readHome = withIds(['user_id'], (wire) => ({
  ...texts(wire, 'full_name', 'full_name_ar'),
  ...flags(wire, 'work_only'),
  ...textLists(wire, 'roles', 'permissions'),
  tasks: isRecord(wire['tasks'])
    ? numbersOrZero(wire['tasks'], 'mine', 'mine_overdue', 'queue', 'queue_overdue')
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
    ...flags(wire, 'notify_telegram', 'notify_email'),
    ...texts(wire, 'telegram_chat_id', 'notify_email_address'),
  };
}
export type PoNotifySettings = Read<typeof readNotifySettings>;
