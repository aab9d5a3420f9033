/*
 * Draws the top of a screen: a title, an optional line under it, and something at the end of the
 * row. That end is the area's badge unless the caller passes its own element. The words take the
 * width that the end leaves over.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title: string;
  /**
   * Null, undefined and an empty string all leave the line out, along with its gap.
   */
  sub?: string | null;
  /** In place of the area's badge. */
  end?: ReactNode;
}

/**
 * `??` falls back to the badge for null as well as for undefined. A caller that wants nothing at
 * the end has to pass `false`, which is kept and draws nothing.
 */
export const FoundersHeader = ({ title, sub, end }: Props) => (
  <View style={styles.header}>
    <View style={styles.words}>
      <Text variant="barTitle" accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {sub ? (
        <Text variant="meta" style={styles.sub}>
          {sub}
        </Text>
      ) : null}
    </View>
    {end ?? <FoundersChip />}
  </View>
);

/** Says that this is no screen of the regular app. */
function FoundersChip() {
  const t = useT();
  return (
    <View style={styles.chip}>
      <View style={styles.dot} />
      <Text variant="caption" weight="bold" style={styles.chipLabel}>
        {t('founders.chip')}
      </Text>
    </View>
  );
}

const { textColors, surfaces } = tokens;
/**
 * `flex: 1` with `minWidth: 0` lets a long title wrap within its share, while the chip's
 * `flexShrink: 0` keeps the badge whole. `flex-start` holds the badge at the top when the words
 * take several lines.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: 12, paddingTop: 6, paddingBottom: 10 },
  words: { flex: 1, minWidth: 0, gap: 2 },
  title: { color: textColors.primary },
  sub: { color: textColors.secondary },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 0,
    gap: 5,
    marginTop: 2,
    paddingVertical: 4,
    paddingHorizontal: 9,
    borderRadius: 99,
    backgroundColor: surfaces.infoFill,
  },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: surfaces.trust },
  chipLabel: { fontSize: 11, lineHeight: 15, color: textColors.blueInk },
});
