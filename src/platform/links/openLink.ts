import { Linking } from 'react-native';

/** Opens an address outside the app. Answers whether something took it. */
export const openLink = (url: string): Promise<boolean> =>
  Linking.openURL(url).then(
    () => true,
    () => false,
  );
