import * as native from 'expo-location';
import * as TaskManager from 'expo-task-manager';

import type { Location, LocationAccuracy, LocationPermission, WatchOptions } from './port';

const ACCURACY: Record<LocationAccuracy, native.Accuracy> = {
  balanced: native.Accuracy.Balanced,
  high: native.Accuracy.High,
  navigation: native.Accuracy.BestForNavigation,
};

const permissionOf = ({ granted, canAskAgain, android }: native.LocationPermissionResponse): LocationPermission => ({
  granted,
  canAskAgain,
  precise: android?.accuracy ? android.accuracy === 'fine' : null,
});

const pace = ({ accuracy, everyMs, everyMetres }: WatchOptions) => ({
  accuracy: ACCURACY[accuracy],
  timeInterval: everyMs,
  distanceInterval: everyMetres,
});

// Left to itself the package opens a system prompt whenever the network's help is off, also for a fix in the background.
const QUIET = { mayShowUserSettingsDialog: false } as const;

export const location: Location = {
  permission: async () => permissionOf(await native.getForegroundPermissionsAsync()),
  requestPermission: async () => permissionOf(await native.requestForegroundPermissionsAsync()),
  servicesOn: native.hasServicesEnabledAsync,
  askForServices: native.enableNetworkProviderAsync,
  lastKnown: ({ maxAgeMs, accuracyM } = {}) =>
    native.getLastKnownPositionAsync({ maxAge: maxAgeMs, requiredAccuracy: accuracyM }),
  current: (accuracy) => native.getCurrentPositionAsync({ accuracy: ACCURACY[accuracy], ...QUIET }),
  async watch(options, onPosition) {
    const watch = await native.watchPositionAsync({ ...pace(options), ...QUIET }, onPosition);
    return () => watch.remove();
  },
  defineTask: (name, run) =>
    TaskManager.defineTask<{ locations?: native.LocationObject[] } | null>(name, ({ data, error }) =>
      run({ positions: data?.locations ?? [], error: error?.message ?? null }),
    ),
  startUpdates: (task, { notice, ...options }) =>
    native.startLocationUpdatesAsync(task, {
      ...pace(options),
      foregroundService: {
        notificationTitle: notice.title,
        notificationBody: notice.body,
        notificationColor: notice.color,
      },
    }),
  hasUpdates: native.hasStartedLocationUpdatesAsync,
  async stopUpdates(task) {
    // the package throws for a task that does not run
    if (await native.hasStartedLocationUpdatesAsync(task)) await native.stopLocationUpdatesAsync(task);
  },
};
