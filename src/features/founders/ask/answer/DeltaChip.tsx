/*
 * Shows a change as a small pill, whose colours follow the tone that came with the text.
 */
import { StyleSheet } from 'react-native';

import { TextPill } from '@/ui/status/TextPill';
import { tokens } from '@/ui/theme/tokens';

import type { DeltaVM } from '../../copy/figures';

interface Props extends DeltaVM {
  size?: 'sm' | 'md';
}

/** A change beside a figure of an answer. */
export const DeltaChip = ({ text, tone, size = 'sm' }: Props) => (
  <TextPill text={text} {...TONES[tone]} height={size === 'sm' ? 19 : 23} style={styles.chip} textStyle={styles.text} />
);

const { textColors, surfaces } = tokens;
/**
 * The tone is settled before it gets here, from the rounded change: -0.04 reads as 0% and comes as
 * flat, not as down.
 */
const TONES = {
  up: { ink: textColors.successInk, fill: surfaces.successFill },
  down: { ink: textColors.dangerInk, fill: surfaces.dangerFill },
  flat: { ink: textColors.secondary, fill: surfaces.neutralFill },
} as const;
const styles = StyleSheet.create({
  chip: { flexShrink: 0, alignSelf: 'flex-start' },
  text: { fontSize: 11, lineHeight: 15, fontVariant: ['tabular-nums'] },
});
