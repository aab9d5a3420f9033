import { Linking } from 'react-native';

/** The phone's own page about this app, with its permissions. On a phone that has none, nothing happens. */
export const openAppSettings = (): Promise<void> => Linking.openSettings().catch(() => undefined);
