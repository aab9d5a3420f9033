import { isDevice } from 'expo-device';
import type * as ExpoNotifications from 'expo-notifications';

import type { LocalNotification, NotificationPermission, Notifications } from './port';

type Native = typeof ExpoNotifications;
let loaded: Native | null = null;

/** Loaded on first use: the first screen does not wait for it. */
function native(): Native {
  if (loaded) return loaded;
  loaded = require('expo-notifications') as Native;
  loaded.setNotificationHandler({
    async handleNotification({ request: { content } }) {
      // a notice without words says that there is nothing to tell after all
      const hasWords = Boolean(content.title?.trim() || content.body?.trim());
      return {
        shouldShowBanner: hasWords,
        shouldShowList: hasWords,
        shouldPlaySound: hasWords,
        shouldSetBadge: true,
      };
    },
  });
  return loaded;
}

const toPermission = ({ status }: ExpoNotifications.NotificationPermissionsStatus): NotificationPermission => status;

/** The one that the app makes when it registers for pushes. Without it Android takes a quieter one. */
const CHANNEL = 'default';
/** Android shows 25 of an app at a time, on some phones 50, and drops each later one without a sound. */
const MOST_SENT = 10;

const contentOf = (notification: LocalNotification) => ({ ...notification, sound: true });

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
    const shown = await native().getPresentedNotificationsAsync();
    const sent = shown
      .filter(({ request: { trigger } }) => !trigger || ('type' in trigger && trigger.type === 'push'))
      .toSorted((a, b) => b.date - a.date);
    const old = count > 0 ? sent.slice(MOST_SENT) : sent;
    // asked for 0, the package takes back every notification, also a reminder that nobody has seen yet
    const takesAll = count === 0 && sent.length === shown.length;
    if (!takesAll) await Promise.all(old.map(({ request }) => native().dismissNotificationAsync(request.identifier)));
    if (takesAll || count > 0) await native().setBadgeCountAsync(count); // false where the launcher knows no badges
  },
  async show(notification) {
    await native().scheduleNotificationAsync({ content: contentOf(notification), trigger: { channelId: CHANNEL } });
  },
  schedule: (notification, date) =>
    native().scheduleNotificationAsync({
      content: contentOf(notification),
      trigger: { type: native().SchedulableTriggerInputTypes.DATE, date, channelId: CHANNEL },
    }),
  cancel: (id) => native().cancelScheduledNotificationAsync(id),
  async cancelAll() {
    await native().cancelAllScheduledNotificationsAsync();
    await native().dismissAllNotificationsAsync();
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
