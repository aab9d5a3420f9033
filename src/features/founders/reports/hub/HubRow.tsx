/*
 * Draws one report in the hub as a pressable row: title, period and first figures on one side, and
 * a badge, a small chart or a chevron at the end. It holds no state; texts and tones come ready in
 * the row, and presses go back to the caller.
 */
import { StyleSheet, View } from 'react-native';

import { mirrorChevron } from '@/core/format/direction';
import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { Spark } from '../../charts/Spark';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { Icon } from '../../kit/Icon';
import { Pill } from '../../kit/Pill';
import { deltaColor } from '../../kit/tones';
import type { HubRowVM } from './view';

interface Props {
  row: HubRowVM;
  onPress: () => void;
  /**
   * Left out when there is no menu to open.
   */
  onLongPress?: () => void;
}

/** A report with what it says now. */
export function HubRow({ row: { title, sub, delta, spark, badge, period }, onPress, onLongPress }: Props) {
  const { r } = useBoardCopy();
  // The change is nested inside the sub text, so it wraps along with it and only its own colour
  // differs. Badge and chart may appear together; the chevron fills the end only when neither is
  // there.
  return (
    <Press
      accessibilityLabel={joinA11y(r(title), r(sub), delta?.text)}
      dim={0.8}
      delayLongPress={350}
      onPress={onPress}
      onLongPress={onLongPress}
      style={styles.row}
    >
      <View style={styles.words}>
        <Text variant="label" style={styles.title}>
          {r(title)}
        </Text>
        {period && (
          <Text {...hidden()} variant="caption" weight="regular" numberOfLines={1} style={styles.period}>
            {r(period)}
          </Text>
        )}
        {(sub || delta) && (
          <Text variant="caption" weight="regular" style={styles.sub}>
            {r(sub)}
            {delta && <Text style={{ color: deltaColor(delta) }}>{` ${delta.text}`}</Text>}
          </Text>
        )}
      </View>
      {badge && <Pill label={badge.text} tone={badge.tone} />}
      {spark && <Spark {...spark} />}
      {!badge && !spark && (
        <Icon name={mirrorChevron<IconName>('chevronRight', 'chevronLeft')} size={16} color={textColors.tertiary} />
      )}
    </Press>
  );
}

/**
 * Stands below the component that uses it, which works because the row reads it only when it
 * renders, after the module has run.
 */
const { textColors } = tokens;
/**
 * `minWidth: 0` lets long words shrink and wrap instead of pushing the end of the row out, and
 * `userSelect: 'none'` keeps a long press from selecting text on the web.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    minHeight: 54,
    paddingVertical: 10,
    paddingHorizontal: 14,
    userSelect: 'none',
  },
  words: { flex: 1, minWidth: 0, gap: 1 },
  title: { fontSize: 13.5, color: textColors.primary },
  period: { fontSize: 11.5, color: textColors.tertiary },
  sub: { color: textColors.secondary },
});
