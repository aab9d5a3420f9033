import { isDevice } from 'expo-device';
import type * as ExpoNotifications from 'expo-notifications';

import type { NotificationPermission, Notifications } from './port';

type Native = typeof ExpoNotifications;
let loaded: Native | null = null;

/** Loaded on first use: the first screen does not wait for it. */
function native(): Native {
  if (loaded) return loaded;
  loaded = require('expo-notifications') as Native;
  loaded.setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: true,
      shouldShowList: true,
      shouldPlaySound: true,
      shouldSetBadge: true,
    }),
  });
  return loaded;
}

const toPermission = ({ status }: ExpoNotifications.NotificationPermissionsStatus): NotificationPermission => status;

export const notifications: Notifications = {
  isDevice,
  permission: async () => toPermission(await native().getPermissionsAsync()),
  mayAsk: async () => (await native().getPermissionsAsync()).canAskAgain,
  requestPermission: async () => toPermission(await native().requestPermissionsAsync()),
  async setChannel({ id, name, vibration, lightColor }) {
    const importance = native().AndroidImportance.MAX;
    await native().setNotificationChannelAsync(id, { name, importance, vibrationPattern: [...vibration], lightColor });
  },
  async pushToken() {
    const token: unknown = (await native().getDevicePushTokenAsync()).data;
    if (typeof token !== 'string') throw new Error('no_push_token');
    return token;
  },
  unregister: () => native().unregisterForNotificationsAsync(),
  async setBadge(count) {
    await native().setBadgeCountAsync(count); // false where the launcher knows no badges
  },
  onTapped(listener) {
    const tell = ({ notification: { request } }: ExpoNotifications.NotificationResponse) =>
      listener(request.identifier, request.content.data);
    const started = native().getLastNotificationResponse();
    if (started) {
      native().clearLastNotificationResponse();
      tell(started);
    }
    const subscription = native().addNotificationResponseReceivedListener(tell);
    return () => subscription.remove();
  },
};
