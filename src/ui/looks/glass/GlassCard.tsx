import type { PropsWithChildren } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { Frost } from './Frost';
import { GX } from './gx';

interface Props {
  variant?: 'glass' | 'soft' | 'dark';
  style?: StyleProp<ViewStyle>;
  /** In place of the variant's own. */
  radius?: number;
}

/** The card of the glass look. It has no padding of its own. */
export function GlassCard({ variant = 'glass', style, radius, children }: PropsWithChildren<Props>) {
  return (
    <Frost
      tint={variant === 'dark' ? 'dark' : 'light'}
      style={[styles[variant], radius !== undefined && { borderRadius: radius }, style]}
    >
      {children}
    </Frost>
  );
}

const card = { overflow: 'hidden', borderWidth: 1 } as const;
const styles = StyleSheet.create({
  // a white edge would be lost on the nearly white ground
  glass: { ...card, borderRadius: GX.r.card, borderColor: GX.sep },
  soft: { ...card, borderRadius: GX.r.soft, borderColor: GX.sep },
  dark: { ...card, borderRadius: GX.r.card, borderColor: GX.glassDarkLine },
});
