import { Linking } from 'react-native';

/** The phone's own settings of the app. On a phone that has none, nothing happens. */
export const openSettings = (): Promise<void> => Linking.openSettings().catch(() => undefined);
