import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View, type ViewStyle } from 'react-native';

import { CardSlice } from '@/ui/list/CardSlice';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { Disc } from './Disc';
import { FoldMark } from './FoldMark';
import { Hair } from './Hair';

interface Props {
  first: boolean;
  last: boolean;
  /** Empty for those without a leader. */
  initials: string;
  /** Of the badge that holds them. */
  size: number;
  title: string;
  meta: string | null;
  a11y: string;
  open: boolean;
  onPress: () => void;
  /** Its height and room. */
  style: ViewStyle;
  /** The figure at the end. */
  children: ReactNode;
}

/** Somebody who leads others. A press shows or hides the people under them. */
export function GroupHead({ first, last, initials, size, title, meta, a11y, open, onPress, style, children }: Props) {
  return (
    <CardSlice first={first} last={last}>
      <Hair show={!first} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={a11y}
        aria-expanded={open}
        onPress={onPress}
        style={pressDim(0.7, [styles.row, style])}
      >
        <Disc text={initials} size={size} fill={tone.sky.bg} ink={tone.sky.ink} />
        <View style={styles.texts}>
          <Text variant="label" weight="bold" numberOfLines={2} style={styles.title}>
            {title}
          </Text>
          {meta ? (
            <Text variant="caption" numberOfLines={2} style={styles.meta}>
              {meta}
            </Text>
          ) : null}
        </View>
        {children}
        <FoldMark open={open} />
      </Pressable>
    </CardSlice>
  );
}

const { textColors, tone } = tokens;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingEnd: 14 },
  texts: { flex: 1, gap: 2 },
  title: { color: textColors.primary },
  meta: { color: textColors.secondary },
});
