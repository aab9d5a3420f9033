import { getLocales } from 'expo-localization';
import { I18nManager } from 'react-native';

export interface Direction {
  /** The direction that the running layout has. */
  isRTL(): boolean;
  /** Takes effect when the runtime starts again. */
  set(flags: { allowRTL: boolean; forceRTL: boolean }): void;
  /** Whether the phone's own language writes right to left. */
  deviceRTL(): boolean;
}

export const direction: Direction = {
  isRTL: () => I18nManager.getConstants().isRTL,
  set({ allowRTL, forceRTL }) {
    I18nManager.allowRTL(allowRTL);
    I18nManager.forceRTL(forceRTL);
  },
  deviceRTL: () => getLocales()[0].textDirection === 'rtl',
};
