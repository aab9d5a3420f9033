import { useEffect, useState } from 'react';

import { registerForPushNotifications } from '@/core/push/pushToken';
import { registerDevice } from '@/core/session/sign-in/registerDevice';
import { appState } from '@/platform/app-state/appState';
import { openAppSettings } from '@/platform/links/openAppSettings';
import { notifications } from '@/platform/notifications/notifications';

interface Permission {
  /** Null until the phone has said. */
  readonly granted: boolean | null;
  /** Whether the app may still ask for it. */
  readonly askable: boolean;
}

async function readPermission(): Promise<Permission> {
  const granted = (await notifications.permission()) === 'granted';
  return { granted, askable: !granted && (await notifications.mayAsk()) };
}

/** Whether the phone lets notifications through, and the way to change that. */
export function usePhoneNotifications(): Permission & { allow(): void } {
  const [permission, setPermission] = useState<Permission>({ granted: null, askable: false });

  async function ask(): Promise<void> {
    const pushToken = await registerForPushNotifications().catch(() => null);
    setPermission(await readPermission());
    if (pushToken) await registerDevice({ pushToken, force: true }).catch(() => undefined); // the next start does it as well
  }

  useEffect(() => {
    const look = () => void readPermission().then(setPermission);
    look();
    // the employee may come back from the phone's settings
    return appState.subscribe((status) => {
      if (status === 'active') look();
    });
  }, []);
  return { ...permission, allow: () => void (permission.askable ? ask() : openAppSettings()) };
}
