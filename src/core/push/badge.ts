import { useEffect } from 'react';

import { notifications as phone } from '@/platform/notifications/notifications';
import type { Notifications } from '@/platform/notifications/port';

/** The number on the icon of the app. */
export function createBadge(notifications: Pick<Notifications, 'setBadge'>) {
  // not null: 0 takes back what a server has sent, and at a start the count may be older than that
  let last: number | null = 0;

  function setAppIconBadge(count: number): void {
    const next = Math.max(0, Math.floor(count));
    if (next === last) return;
    last = next;
    notifications.setBadge(next).catch(() => {
      last = null; // the next call tries again
    });
  }
  return {
    setAppIconBadge,
    clearAppIconBadge(): void {
      last = null;
      setAppIconBadge(0);
    },
  };
}

export const { setAppIconBadge, clearAppIconBadge } = createBadge(phone);

/** Null while the count is not known: the badge stays as it is. */
export function useAppIconBadge({ count }: { count: number | null }): void {
  useEffect(() => {
    if (count !== null) setAppIconBadge(count);
  }, [count]);
}
