import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { stripIsolates } from '@/core/format/bidi';
import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

const SIZES = {
  big: { variant: 'figureSm', short: { fontSize: 32, lineHeight: 38 }, full: { fontSize: 22, lineHeight: 38 } },
  mid: { variant: 'heading', short: { fontSize: 18, lineHeight: 23 }, full: { fontSize: 14, lineHeight: 23 } },
  small: { variant: 'heading', short: { fontSize: 14, lineHeight: 19 }, full: { fontSize: 14, lineHeight: 19 } },
} as const;

/** More do not fit into one of three tiles, and browsers do not shrink them. */
const TILE_SIGNS = 8;

interface Props {
  short: string;
  /** The exact figure, which a tap shows in place of the short one. */
  full?: string | null;
  size?: keyof typeof SIZES;
  color?: string;
}

export function TapFigure({ short, full, size = 'big', color = tokens.textColors.primary }: Props) {
  const [expanded, setExpanded] = useState(false);
  const look = SIZES[size];
  // it is then spoken by its exact amount
  const opens = Boolean(full) && full !== short;
  const showsFull = expanded && Boolean(full);
  const isLong = size === 'mid' && stripIsolates(short).length > TILE_SIGNS;
  const figure = (
    <Text
      {...hidden(opens)}
      variant={look.variant}
      numberOfLines={1}
      adjustsFontSizeToFit
      style={[styles.figure, showsFull || isLong ? look.full : look.short, { color }]}
    >
      {showsFull ? full : short}
    </Text>
  );
  if (!full || !opens) return figure;
  return (
    <Press accessibilityLabel={full} hitSlop={6} onPress={() => setExpanded(!expanded)}>
      {figure}
    </Press>
  );
}

const styles = StyleSheet.create({ figure: { fontVariant: ['tabular-nums'] } });
