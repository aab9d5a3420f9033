import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

import { Shield } from './TapShield';

/** A sheet takes 300 ms to come up, and after that nobody reads and chooses any sooner. */
const READ_MS = 600;

/**
 * Around a button that decides or sends and comes up under the finger, where an impatient second tap would press it unread.
 * `of`: what the button is about. When it changes, it has to be read again.
 */
export const OnceRead = ({ of, children }: PropsWithChildren<{ of?: unknown }>) => (
  <View>
    {children}
    <Shield key={String(of)} ms={READ_MS} />
  </View>
);
