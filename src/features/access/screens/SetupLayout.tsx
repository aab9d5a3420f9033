import { Stack } from 'expo-router';
import { View } from 'react-native';

import { SETUP_STEPS } from '@/core/session/setup/setupSteps';
import { tokens } from '@/ui/theme/tokens';

const { canvas } = tokens.surfaces;

/** The stack of the first set-up. A step is only ever replaced by the one before it, so that looks like going back. */
export function SetupLayout() {
  return (
    <View style={{ flex: 1, backgroundColor: canvas }}>
      <Stack
        screenOptions={{
          headerShown: false,
          contentStyle: { backgroundColor: canvas },
          animationTypeForReplace: 'pop',
        }}
      >
        {SETUP_STEPS.map((step) => (
          <Stack.Screen key={step} name={step} options={{ gestureEnabled: step !== SETUP_STEPS[0] }} />
        ))}
      </Stack>
    </View>
  );
}
