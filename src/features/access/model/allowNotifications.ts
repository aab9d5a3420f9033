import { registerForPushNotifications } from '@/core/push/pushToken';
import { registerDevice } from '@/core/session/sign-in/registerDevice';
import { type PreferencePorts, type Preferences, writePrefs } from '@/core/sync/preferences/preferences';
import { prefsPorts } from '@/core/sync/preferences/prefsPorts';
import { notifications } from '@/platform/notifications/notifications';

export interface AllowPorts extends PreferencePorts {
  /** The phone's own question. */
  requestPermission(): Promise<boolean>;
  pushToken(): Promise<string | null>;
  /** Null for a phone that may not be sent anything. */
  registerDevice(pushToken: string | null): Promise<unknown>;
}

export const allowPorts: AllowPorts = {
  ...prefsPorts,
  requestPermission: async () => (await notifications.requestPermission()) === 'granted',
  pushToken: registerForPushNotifications,
  registerDevice: (pushToken) => registerDevice({ pushToken, force: true }),
};

async function register(granted: boolean, ports: AllowPorts): Promise<void> {
  const pushToken = granted ? await ports.pushToken().catch(() => null) : null;
  await ports.registerDevice(pushToken);
}

/** Saves what the employee wants to hear of, and asks the phone to let it through. */
export async function allowNotifications(
  categories: Preferences,
  ports: AllowPorts,
): Promise<{ readonly granted: boolean }> {
  await writePrefs({ categories }, ports);
  const granted = await ports.requestPermission().catch(() => false);
  // goes on by itself, since on a poor line it takes longer than anybody waits; the next start registers as well
  register(granted, ports).catch(() => undefined);
  return { granted };
}
