import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

import { Shield } from './TapShield';
import { READ_MS } from './useOnceRead';

/**
 * Around the foot of a page that decides or sends and comes up under the finger: an impatient second tap would press it unread.
 * `of`: what the button is about. When it changes, it has to be read again.
 */
export const OnceRead = ({
  of,
  children,
}: PropsWithChildren<{ of?: string | number | boolean | null | undefined }>) => (
  <View>
    {children}
    <Shield key={String(of)} ms={READ_MS} />
  </View>
);
