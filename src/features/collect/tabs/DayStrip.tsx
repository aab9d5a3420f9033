import { StyleSheet, View } from 'react-native';

import { weekdayOf, weekdayShort } from '@/core/format/days';
import { fmt } from '@/ui/looks/collect/collectText';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { HomeData } from '../data/homeReads';
import { BRAND_RED, TEAL } from '../kit/RedBox';
import { useCollect } from '../kit/useCollect';

const FULL_BAR = 58;

/** What was collected on each of the last days, as a share of the best one. */
export function DayStrip({ days }: Pick<HomeData, 'days'>) {
  const { ctx, today } = useCollect();
  const best = Math.max(1, ...days.map(({ collected_iqd }) => collected_iqd));
  // a weekday would be read as one of this week
  const isCurrent = days.some(({ date }) => date === today);
  const nameOf = (date: string) => (isCurrent ? weekdayShort(ctx.t, weekdayOf(date)) : String(Number(date.slice(8))));
  return (
    <View style={styles.strip}>
      {days.map(({ date, collected_iqd }) => {
        const [isToday, name] = [date === today, nameOf(date)];
        const past = collected_iqd > 0 ? TEAL : 'rgba(23,24,27,0.12)';
        return (
          <View
            key={date}
            accessible
            accessibilityRole="image"
            accessibilityLabel={`${name} ${fmt(collected_iqd)}`}
            style={styles.day}
          >
            <View
              style={[
                styles.bar,
                {
                  height: Math.max(2, Math.round((collected_iqd / best) * FULL_BAR)),
                  backgroundColor: isToday ? BRAND_RED : past,
                },
              ]}
            />
            <Text
              narrow
              variant="caption"
              weight={isToday ? 'semibold' : 'regular'}
              numberOfLines={1}
              style={{ color: tokens.textColors[isToday ? 'redInk' : 'tertiary'] }}
            >
              {name}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'flex-end' },
  day: { flex: 1, alignItems: 'center', gap: 4 },
  bar: { width: '70%', borderRadius: 4 },
});
