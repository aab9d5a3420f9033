import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { SOFT_INK } from './ink';

const INKS = { neutral: SOFT_INK, red: GX.red, blue: GX.trust } as const;

interface Props {
  children: ReactNode;
  tone?: keyof typeof INKS;
  style?: StyleProp<TextStyle>;
}

/** The small caption over a section or a figure. */
export const Eyebrow = ({ children, tone = 'neutral', style }: Props) => (
  <Text variant="micro" weight="bold" style={[styles.caption, { color: INKS[tone] }, style]}>
    {children}
  </Text>
);

const styles = StyleSheet.create({ caption: { letterSpacing: 0.8, textTransform: 'uppercase' } });
