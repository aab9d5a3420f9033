import type { Notifications } from './port';

const unavailable = async () => {
  throw new Error('notifications_unavailable');
};

/** No push service is connected yet: the phone counts as one without. */
export const notifications: Notifications = {
  isDevice: false,
  permission: unavailable,
  requestPermission: unavailable,
  setChannel: unavailable,
  pushToken: unavailable,
  unregister: async () => undefined,
  setBadge: unavailable,
  onTapped: () => () => undefined,
};
