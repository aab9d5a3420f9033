import { type Clock, clock as realClock } from '../clock/clock';
import type { LocalNotification, NotificationChannel, NotificationPermission, Notifications } from './port';

export interface Scheduled extends LocalNotification {
  readonly id: string;
  readonly atMs: number;
}

interface Host {
  readonly clock?: Pick<Clock, 'now' | 'after'>;
  /** What was scheduled before the page was loaded. */
  readonly saved?: readonly Scheduled[];
  /** One has come, or gone. */
  readonly onChange?: (phone: MemoryNotifications) => void;
}

export interface MemoryNotifications extends Notifications {
  isDevice: boolean;
  /** What the user has decided; `undetermined` becomes `granted` when the app asks. */
  decision: NotificationPermission;
  readonly channels: NotificationChannel[];
  /** Null once the phone is unregistered. */
  token: string | null;
  badge: number;
  scheduled: readonly Scheduled[];
  /** Oldest first. */
  shown: readonly Scheduled[];
  tap(id: string, data: unknown): void;
}

/** A phone whose user is a test, or somebody at the browser's console. */
export function createNotifications({ clock = realClock, saved = [], onChange }: Host = {}): MemoryNotifications {
  const timers = new Map<string, () => void>();
  let made = 0;
  const entryOf = (notification: LocalNotification, atMs: number): Scheduled => ({
    ...notification,
    id: `local-${clock.now()}-${++made}`,
    atMs,
  });

  function takeBack(id: string): void {
    timers.get(id)?.();
    timers.delete(id);
    phone.scheduled = phone.scheduled.filter((entry) => entry.id !== id);
  }
  function raise(entry: Scheduled): void {
    takeBack(entry.id);
    phone.shown = [...phone.shown, entry];
    onChange?.(phone);
  }
  const wait = (entry: Scheduled) =>
    timers.set(
      entry.id,
      clock.after(entry.atMs - clock.now(), () => raise(entry)),
    );

  const listeners = new Set<(id: string, data: unknown) => void>();
  const phone: MemoryNotifications = {
    isDevice: true,
    decision: 'undetermined',
    channels: [],
    token: 'push-token-1',
    badge: 0,
    scheduled: saved,
    shown: [],
    permission: async () => phone.decision,
    mayAsk: async () => phone.decision === 'undetermined',
    async requestPermission() {
      if (phone.decision === 'undetermined') phone.decision = 'granted';
      return phone.decision;
    },
    async setChannel(channel) {
      phone.channels.push(channel);
    },
    async pushToken() {
      if (!phone.token) throw new Error('unregistered');
      return phone.token;
    },
    async unregister() {
      phone.token = null;
    },
    async setBadge(count) {
      phone.badge = count;
    },
    show: async (notification) => raise(entryOf(notification, clock.now())),
    async schedule(notification, atMs) {
      const entry = entryOf(notification, atMs);
      phone.scheduled = [...phone.scheduled, entry];
      wait(entry);
      onChange?.(phone);
      return entry.id;
    },
    async cancel(id) {
      takeBack(id);
      onChange?.(phone);
    },
    async cancelAll() {
      for (const { id } of phone.scheduled) takeBack(id);
      phone.shown = [];
      onChange?.(phone);
    },
    onTapped(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    tap(id, data) {
      for (const listener of listeners) listener(id, data);
    },
  };
  saved.forEach(wait);
  return phone;
}
