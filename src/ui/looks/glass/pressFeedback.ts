import type { PressableStateCallbackType, ViewStyle } from 'react-native';

/** How the controls of the glass look give way to a finger. */
export const pressFeedback =
  (scale: number) =>
  ({ pressed }: PressableStateCallbackType): ViewStyle | null =>
    pressed ? { transform: [{ scale }], opacity: 0.86 } : null;
