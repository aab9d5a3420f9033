import * as native from 'expo-haptics';

import type { Haptic, Haptics } from './port';

const PLAY: Readonly<Record<Haptic, () => Promise<void>>> = {
  light: () => native.impactAsync(native.ImpactFeedbackStyle.Light),
  medium: () => native.impactAsync(native.ImpactFeedbackStyle.Medium),
  selection: native.selectionAsync,
  success: () => native.notificationAsync(native.NotificationFeedbackType.Success),
  warning: () => native.notificationAsync(native.NotificationFeedbackType.Warning),
};

export const haptics: Haptics = {
  play: (haptic) => void PLAY[haptic]().catch(() => undefined),
};
