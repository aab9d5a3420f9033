import type { PropsWithChildren } from 'react';
import { View, type ViewProps } from 'react-native';

/** Stands in for a blur: nearly opaque, so that what is behind never disturbs the words in front. */
export const ANDROID_FROST = { light: 'rgba(255,255,255,0.94)', dark: 'rgba(36,36,40,0.94)' } as const;

/** Cheap phones blur a screen at a few frames a second, so Android never does, and the browser shows the same. */
export const frostBlurs = (platform = 'android'): boolean => platform !== 'android';

interface Props extends ViewProps {
  /** How strong the blur is, on a platform that has one. A plain view takes no notice. */
  intensity?: number;
  tint?: 'light' | 'dark';
}

/** A frosted surface. The caller's own fill wins over its own. */
export function Frost({ tint = 'light', style, ...view }: PropsWithChildren<Props>) {
  return <View {...view} style={[!frostBlurs() && { backgroundColor: ANDROID_FROST[tint] }, style]} />;
}
