/*
 * `PulseCard` with this area's padding and radius; the caller's `style` comes last, so it can
 * override both.
 */
import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';

export const Card = ({ children, style }: PropsWithChildren<{ style?: StyleProp<ViewStyle> }>) => (
  <PulseCard style={[styles.card, style]}>{children}</PulseCard>
);

const styles = StyleSheet.create({ card: { padding: 14, borderRadius: 20 } });
