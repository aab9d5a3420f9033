import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { CardSlice } from '@/ui/list/CardSlice';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { Disc } from '../cells/Disc';
import { FoldMark } from '../cells/FoldMark';
import { Hair } from '../cells/Hair';

export interface TeamGroup {
  readonly key: string;
  /** Its representatives are listed under it. */
  readonly open: boolean;
  readonly initials: string;
  readonly name: string;
  readonly meta: string | null;
  readonly pctText: string | null;
  readonly behind: boolean;
}

interface Props {
  vm: TeamGroup;
  first: boolean;
  last: boolean;
  /** Gets the state that is wanted. */
  onToggle: (key: string, open: boolean) => void;
}

/** A team leader, over the people of the team. */
export const TeamGroupCell = memo(function TeamGroupCell({ vm, first, last, onToggle }: Props) {
  const { key, open, initials, name, meta, pctText, behind } = vm;
  return (
    <CardSlice first={first} last={last}>
      <Hair show={!first} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={joinA11y(name, pctText, meta)}
        aria-expanded={open}
        onPress={() => onToggle(key, !open)}
        style={rowStyle}
      >
        <Disc text={initials} size={40} fill={tone.sky.bg} ink={tone.sky.ink} />
        <View style={styles.texts}>
          <Text variant="label" weight="bold" numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          {meta ? (
            <Text variant="caption" numberOfLines={2} style={styles.meta}>
              {meta}
            </Text>
          ) : null}
        </View>
        {pctText ? (
          <Figure size={14} color={behind ? textColors.warningInk : textColors.primary}>
            {pctText}
          </Figure>
        ) : null}
        <FoldMark open={open} />
      </Pressable>
    </CardSlice>
  );
});

const { textColors, tone } = tokens;
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 66,
    paddingVertical: 12,
    paddingStart: 16,
    paddingEnd: 14,
  },
  texts: { flex: 1, gap: 2 },
  name: { color: textColors.primary },
  meta: { color: textColors.secondary },
});
const rowStyle = pressDim(0.7, styles.row);
