import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

/** How far from the top a state card stands when there is room. */
export const STATE_CARD_TOP = 116;

/** The page around a `StateCard`: the space above it gives way first. */
export function StateBody({ children }: PropsWithChildren) {
  return (
    <View style={{ flexGrow: 1, flexShrink: 1, paddingBottom: 24 }}>
      <View style={{ height: STATE_CARD_TOP, minHeight: 24, flexShrink: 1 }} />
      {children}
      <View style={{ flex: 1 }} />
    </View>
  );
}
