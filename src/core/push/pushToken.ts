import { orElse, quietly } from '@/core/async/quietly';
import type { KvStore } from '@/core/storage/memoryKv';
import { bootKv, storage } from '@/core/storage/storage';
import { notifications as phone } from '@/platform/notifications/notifications';
import type { NotificationChannel, NotificationPermission, Notifications } from '@/platform/notifications/port';

/** The last push token of this phone, in the general store. */
export const LAST_PUSH_TOKEN_KEY = 'tarvo-last-push-token';
/** In the boot store: what the device was last registered with. */
export const REGISTER_MARK_KEY = 'auth.register.v1';
export const PUSH_UPLOAD_STAMP_KEY = 'tarvo-push-upload-stamp';
export const PUSH_UPLOAD_FRESH_MS = 86_400_000;

const CHANNEL: NotificationChannel = {
  id: 'default',
  name: 'default',
  vibration: [0, 250, 250, 250],
  lightColor: '#E11D2B',
};

interface PushTokenPorts {
  notifications: Notifications;
  general: KvStore;
  boot: KvStore;
}

/** The address under which the servers reach this phone. */
export function createPushToken({ notifications, general, boot }: PushTokenPorts) {
  async function askForToken(): Promise<string> {
    const token = await notifications.pushToken();
    orElse(() => general.set(LAST_PUSH_TOKEN_KEY, token), null);
    return token;
  }

  /** The next registration of the device is sent, even if nothing has changed. */
  function clearPushSkipMarks(): void {
    orElse(() => boot.remove(REGISTER_MARK_KEY), null);
    orElse(() => general.remove(PUSH_UPLOAD_STAMP_KEY), null);
  }

  return {
    /** Asks the user for permission if need be. Null without it. */
    async registerForPushNotifications(): Promise<string | null> {
      if (!notifications.isDevice) {
        console.warn('[push] running on simulator/emulator, skipping');
        return null;
      }
      await notifications.setChannel(CHANNEL);
      const allowed =
        (await notifications.permission()) === 'granted' || (await notifications.requestPermission()) === 'granted';
      return allowed ? askForToken() : null;
    },
    /** Never asks the user for anything, and never fails. */
    async fetchFreshPushToken(): Promise<string | null> {
      try {
        if (!notifications.isDevice || (await notifications.permission()) !== 'granted') return null;
        // who allows them in the phone's settings has never been asked by the app, which makes the channel then
        await quietly(() => notifications.setChannel(CHANNEL));
        return await askForToken();
      } catch {
        return null;
      }
    },
    storedPushToken: (): string | null => general.getString(LAST_PUSH_TOKEN_KEY) ?? null,
    async pushPermission(): Promise<NotificationPermission | 'unavailable'> {
      return notifications.isDevice ? notifications.permission().catch(() => 'unavailable') : 'unavailable';
    },
    clearPushSkipMarks,
    dropPushToken(): void {
      general.remove(LAST_PUSH_TOKEN_KEY);
      clearPushSkipMarks();
    },
    unregisterNotifications: (): Promise<void> => notifications.unregister(),
  };
}

export const {
  registerForPushNotifications,
  fetchFreshPushToken,
  storedPushToken,
  pushPermission,
  clearPushSkipMarks,
  dropPushToken,
  unregisterNotifications,
} = createPushToken({ notifications: phone, general: storage, boot: bootKv });

/** Which token was uploaded for whom, and when. */
export interface PushUploadStamp {
  readonly user: string;
  readonly token: string;
  /** Epoch milliseconds. */
  readonly at: number;
}

export const encodeStamp = ({ user, token, at }: PushUploadStamp): string => JSON.stringify({ user, token, at });

/** The token of a stamp that still holds for `user`. */
export function freshStampedToken(text: string | null | undefined, user: string, now: number): string | null {
  const stamp = orElse(
    () => JSON.parse(text ?? 'null') as Partial<Record<keyof PushUploadStamp, unknown>> | null,
    null,
  );
  if (!stamp || stamp.user !== user || typeof stamp.token !== 'string' || typeof stamp.at !== 'number') return null;
  const age = now - stamp.at;
  return age >= 0 && age < PUSH_UPLOAD_FRESH_MS && stamp.token ? stamp.token : null;
}
