import type { PropsWithChildren } from 'react';
import { View, type ViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { FormScope } from '@/ui/form/FormScope';
import { PulseCanvas } from '@/ui/page/PulseCanvas';

/** The page of a tab's first screen. What scrolls in it goes on below the dock. */
export function TabPage({ children, ...view }: PropsWithChildren<ViewProps>) {
  const { top } = useSafeAreaInsets();
  return (
    <View {...view} style={{ flex: 1, paddingTop: top }}>
      <PulseCanvas />
      <FormScope>{children}</FormScope>
    </View>
  );
}
