import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { GuideItem } from './guideVM';

const { tertiary, successInk } = tokens.textColors;

/** The length of a video, and whether it was watched. */
export function Meta({ item, watchedLabel }: { item: GuideItem; watchedLabel: string }) {
  return (
    <View style={styles.row}>
      <View style={styles.length}>
        <LeaveIcon name="clock" size={14} color={tertiary} />
        <Text variant="caption" style={{ color: tertiary }}>
          {item.duration}
        </Text>
      </View>
      {item.watched && watchedLabel ? (
        <View style={styles.pill}>
          <LeaveIcon name="check" size={12} strokeWidth={2.4} color={successInk} />
          <Text variant="caption" weight="semibold" style={{ color: successInk }}>
            {watchedLabel}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

const row = { flexDirection: 'row', alignItems: 'center' } as const;
const styles = StyleSheet.create({
  row: { ...row, gap: 8, marginTop: 6 },
  length: { ...row, gap: 4 },
  pill: {
    ...row,
    gap: 4,
    paddingVertical: 2,
    paddingHorizontal: 8,
    borderRadius: 999,
    backgroundColor: 'rgba(46,158,107,0.12)',
  },
});
