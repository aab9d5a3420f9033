import type { PressableStateCallbackType, StyleProp, ViewStyle } from 'react-native';

/** A pressable's style that dims while a finger is down. Build it once, outside the component, where it can be. */
export const pressDim =
  (opacity: number, style: StyleProp<ViewStyle>) =>
  ({ pressed }: PressableStateCallbackType): StyleProp<ViewStyle> =>
    pressed ? [style, { opacity }] : style;
