import type { NotificationChannel, NotificationPermission, Notifications } from './port';

export interface MemoryNotifications extends Notifications {
  isDevice: boolean;
  /** What the user has decided; `undetermined` becomes `granted` when the app asks. */
  decision: NotificationPermission;
  readonly channels: NotificationChannel[];
  /** Null once the phone is unregistered. */
  token: string | null;
  badge: number;
  tap(id: string, data: unknown): void;
}

/** A phone whose user is a test, or somebody at the browser's console. */
export function createNotifications(): MemoryNotifications {
  const listeners = new Set<(id: string, data: unknown) => void>();
  const phone: MemoryNotifications = {
    isDevice: true,
    decision: 'undetermined',
    channels: [],
    token: 'push-token-1',
    badge: 0,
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
    onTapped(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    tap(id, data) {
      for (const listener of listeners) listener(id, data);
    },
  };
  return phone;
}
