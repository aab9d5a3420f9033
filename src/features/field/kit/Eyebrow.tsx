import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { SOFT_INK } from './ink';

const INKS = { neutral: SOFT_INK, red: GX.red, blue: GX.trust } as const;

interface Props {
  children: ReactNode;
  tone?: keyof typeof INKS;
}

/** The small caption over a section or a figure. */
export const Eyebrow = ({ children, tone = 'neutral' }: Props) => (
  <Text variant="micro" weight="bold" style={[styles.caption, { color: INKS[tone] }]}>
    {children}
  </Text>
);

const styles = StyleSheet.create({ caption: { letterSpacing: 0.8, textTransform: 'uppercase' } });
