/*
 * Shows one labelled figure on a card, with an optional line and then any children below it. The
 * figure keeps to a single line and shrinks its type until it fits, while `end` stands at the top
 * beside it. `Two` sets such cards in a row, where the `flex: 1` of each card shares out the width
 * evenly.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Card } from './Card';
import { Lbl } from './FieldLabel';
import { inkOf, type Tone } from './tones';

interface Props {
  label: string;
  value: string;
  /**
   * Null and an empty text both leave the line out, so no gap remains.
   */
  sub?: string | null;
  /**
   * Colours only the line under the figure; without it `inkOf` gives the secondary ink.
   */
  subTone?: Tone | null;
  size?: 'big' | 'mid';
  /** Beside the words, such as an info dot. */
  end?: ReactNode;
}

/** One figure. Beside another card it takes half of the row. */
export const StatCard = ({ label, value, sub, subTone, size = 'big', end, children }: PropsWithChildren<Props>) => (
  <Card style={styles.card}>
    <View style={styles.top}>
      <View style={styles.words}>
        <Lbl text={label} />
        <Text
          variant={size === 'big' ? 'title' : 'heading'}
          numberOfLines={1}
          adjustsFontSizeToFit
          style={[styles.value, size === 'big' ? styles.big : styles.mid]}
        >
          {value}
        </Text>
      </View>
      {end}
    </View>
    {sub ? (
      <Text variant="caption" weight="regular" numberOfLines={2} style={[styles.sub, { color: inkOf(subTone) }]}>
        {sub}
      </Text>
    ) : null}
    {children}
  </Card>
);

/** Cards side by side. */
export const Two = ({ children }: PropsWithChildren) => <View style={styles.two}>{children}</View>;

const styles = StyleSheet.create({
  card: { flex: 1, minWidth: 0 },
  top: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  words: { flex: 1, minWidth: 0, gap: 2 },
  value: { color: tokens.textColors.primary, fontVariant: ['tabular-nums'] },
  big: { fontSize: 24, lineHeight: 28 },
  mid: { fontSize: 18, lineHeight: 23 },
  sub: { marginTop: 2, fontSize: 12 },
  two: { flexDirection: 'row', gap: 10 },
});
