/*
 * Draws the box of products under a representative's row. It holds one of two things: a text,
 * while lines is null or a note is given, or one Line for each product. A link can follow in
 * either case. The cell loads nothing itself; the data comes in as props, and onOpen reports a
 * press on the link.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { TargetBar, type TargetBarSpec } from '@/ui/chart/TargetBar';
import { CardSlice } from '@/ui/list/CardSlice';
import { Chevron } from '@/ui/list/Chevron';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

export interface RepSku {
  readonly key: string;
  readonly title: string;
  readonly value: string | null;
  readonly stats: string | null;
  readonly bar: TargetBarSpec | null;
}

interface Props {
  /** Null while they are on their way. */
  lines: readonly RepSku[] | null;
  /** In place of the lines. */
  note: string | null;
  unit: string | null;
  /**
   * Null or empty leaves out the link, and with it the way to call onOpen.
   */
  openLabel: string | null;
  onOpen: () => void;
  indent?: number;
  last: boolean;
}

/** The products of the representative whose row is open, right under it. */
export const RepSkusCell = memo(function RepSkusCell({
  lines,
  note,
  unit,
  openLabel,
  onOpen,
  indent = 0,
  last,
}: Props) {
  // A note wins over lines that are there, and with neither of them '…' shows. An empty list
  // without a note draws no text at all, so words for that case have to come as a note.
  return (
    <CardSlice first={false} last={last}>
      <View style={[styles.box, { marginStart: 14 + indent }]}>
        {!lines || note ? (
          <Text variant="meta" style={styles.quiet}>
            {note || '…'}
          </Text>
        ) : (
          lines.map((line, i) => <Line key={line.key} line={line} unit={unit} next={i > 0} />)
        )}
        {openLabel ? (
          <Pressable accessibilityRole="button" accessibilityLabel={openLabel} onPress={onOpen} style={linkStyle}>
            <Text variant="meta" weight="semibold" style={styles.linkText}>
              {openLabel}
            </Text>
            <Chevron />
          </Pressable>
        ) : null}
      </View>
    </CardSlice>
  );
});

function Line({
  line: { title, value, stats, bar },
  unit,
  next,
}: {
  line: RepSku;
  unit: string | null;
  /**
   * False for the first line, which therefore has no hairline above it.
   */
  next: boolean;
}) {
  // A value of '310' with the unit 'pcs' gives '310 pcs'; without a value the unit goes too.
  return (
    <View style={next && styles.next}>
      <View style={styles.head}>
        {/* a product's name may begin in the other script */}
        <Text variant="meta" weight="semibold" numberOfLines={2} style={styles.title}>
          {isolate(title)}
        </Text>
        {value ? (
          <Text variant="meta" weight="heavy" style={styles.value}>
            {unit ? `${value} ${unit}` : value}
          </Text>
        ) : null}
      </View>
      {stats ? (
        <Text variant="micro" weight="regular" numberOfLines={1} style={styles.quiet}>
          {stats}
        </Text>
      ) : null}
      {bar && <TargetBar bar={bar} marginTop={6} />}
    </View>
  );
}

const { textColors, surfaces } = tokens;
const hairline = { borderTopWidth: 1, borderTopColor: 'rgba(23,86,110,0.12)' } as const;
/**
 * The link's bottom margin of -10 cancels the box's bottom padding of 10, so its press area, at
 * least 44 high, reaches the lower edge.
 */
const styles = StyleSheet.create({
  box: {
    marginEnd: 14,
    marginBottom: 14,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: surfaces.infoFill,
  },
  next: { ...hairline, marginTop: 10, paddingTop: 10 },
  head: { flexDirection: 'row', alignItems: 'baseline', gap: 10 },
  title: { flex: 1, color: textColors.primary },
  value: { color: textColors.primary, fontVariant: ['tabular-nums'] },
  quiet: { color: textColors.secondary },
  link: { ...hairline, flexDirection: 'row', alignItems: 'center', minHeight: 44, marginTop: 10, marginBottom: -10 },
  linkText: { flex: 1, color: textColors.blueInk },
});
const linkStyle = pressDim(0.7, styles.link);
