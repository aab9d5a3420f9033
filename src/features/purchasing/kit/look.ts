/*
 * Holds the colours and layout boxes that the kit shares, and a colour pick that depends on the
 * text alone. That pick adds up character codes and takes the remainder: 'AB' is 65 + 66 = 131,
 * which in a palette of five gives index 1; an empty text gives index 0.
 */
import { StyleSheet } from 'react-native';

import { tokens } from '@/ui/theme/tokens';

import type { BadgeTone } from '../model/tone';

const { status, textColors } = tokens;

/**
 * The Record type demands an entry for every BadgeTone.
 */
export const TONES: Readonly<Record<BadgeTone, { readonly fill: string; readonly ink: string }>> = {
  ink: { fill: textColors.primary, ink: textColors.onFill },
  red: status.danger,
  amber: status.warning,
  green: status.success,
  blue: status.info,
  stone: status.neutral,
};

/** The ring of a step that is still to come. */
export const IDLE_RING = '#D4CEC4';

export const box = StyleSheet.create({
  grow: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  stack: { gap: 12 },
  tight: { gap: 6 },
  card: { padding: 14, gap: 10 },
  sheet: { paddingHorizontal: 20, paddingBottom: 4, gap: 14 },
  ruled: { borderTopWidth: 1, borderTopColor: tokens.line.hair },
  spaced: { marginBottom: 10 },
});

/** The same text always gets the same colour. */
export const colorOf = (text: string, palette: readonly string[]): string | undefined =>
  palette[Array.from(text).reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % palette.length];
