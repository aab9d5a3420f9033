import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { CardSlice } from '@/ui/list/CardSlice';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { Disc } from '../cells/Disc';
import { FoldMark } from '../cells/FoldMark';
import { Hair } from '../cells/Hair';
import { Amount, type RepRow } from './RepRowCell';

export interface RepGroup {
  readonly key: string;
  /** Empty for those without a leader. */
  readonly initial: string;
  readonly title: string;
  readonly meta: string | null;
  readonly value: string | null;
  readonly unit: string | null;
  readonly open: boolean;
  readonly teams: readonly RepGroup[];
  readonly reps: readonly RepRow[];
}

interface Props {
  row: RepGroup;
  first: boolean;
  last: boolean;
  indent: number;
  onToggle: (key: string) => void;
}

/** A supervisor or a team leader. A press shows or hides the people under them. */
export const RepGroupCell = memo(function RepGroupCell({ row, first, last, indent, onToggle }: Props) {
  const { key, initial, title, meta, value, unit, open } = row;
  return (
    <CardSlice first={first} last={last}>
      <Hair show={!first} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={joinA11y(title, meta, value && [value, unit].filter(Boolean).join(' '))}
        aria-expanded={open}
        onPress={() => onToggle(key)}
        style={pressDim(0.7, [styles.row, { paddingStart: 14 + indent }])}
      >
        <Disc text={initial} size={38} fill={tokens.tone.sky.bg} ink={tokens.tone.sky.ink} />
        <View style={styles.texts}>
          <Text variant="label" weight="bold" numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          {meta ? (
            <Text variant="caption" numberOfLines={2} style={styles.meta}>
              {meta}
            </Text>
          ) : null}
        </View>
        <Amount value={value} unit={unit} />
        <FoldMark open={open} />
      </Pressable>
    </CardSlice>
  );
});

const { textColors } = tokens;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 62, paddingVertical: 11, paddingEnd: 14 },
  texts: { flex: 1, gap: 1 },
  title: { color: textColors.primary },
  meta: { color: textColors.secondary },
});
