import { StyleSheet, View } from 'react-native';

import { dateRange, weekdayShort, weekdayName } from '@/core/format/days';
import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { formatInt } from '@/ui/looks/glass/figures';
import { GX } from '@/ui/looks/glass/gx';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import type { PlannedVisit } from '../data/ownPlan';
import { parseDateStr, weeksOf } from '../model/planDays';

const FROM_SATURDAY = [6, 0, 1, 2, 3, 4, 5];

interface Props {
  from: string;
  to: string;
  today: string;
  value: string;
  rows: readonly PlannedVisit[];
  onPick: (day: string) => void;
}

/** A week or a month, with the number of visits on each day. */
export function DayGrid({ from, to, today, value, rows, onPick }: Props) {
  const t = useT();
  function cell(day: string) {
    const count = rows.filter(({ planned_date }) => planned_date === day).length;
    const [date, isOn] = [parseDateStr(day), day === value];
    return (
      <Press
        key={day}
        selected={isOn}
        accessibilityLabel={joinA11y(
          weekdayName(t, date.getDay()),
          dateRange(t, day),
          count > 0 ? t('plan.rowCount', { n: count }) : null,
        )}
        onPress={() => onPick(day)}
        style={[styles.cell, day === today && styles.today, isOn && styles.on]}
      >
        <Text fixed variant="body" weight="bold" style={isOn ? look.white : look.ink}>
          {date.getDate()}
        </Text>
        {count > 0 && (
          <Text fixed variant="caption" weight="bold" style={styles.count}>
            {formatInt(count)}
          </Text>
        )}
      </Press>
    );
  }
  return (
    <View style={[look.plate, styles.grid]}>
      <View style={styles.week}>
        {FROM_SATURDAY.map((weekday) => (
          <Text key={weekday} fixed variant="caption" numberOfLines={1} style={[look.soft, styles.weekday]}>
            {weekdayShort(t, weekday)}
          </Text>
        ))}
      </View>
      {weeksOf(from, to).map((days) => (
        <View key={days.join()} style={styles.week}>
          {FROM_SATURDAY.map((weekday, at) => (days[at] ? cell(days[at]) : <View key={weekday} style={styles.cell} />))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { gap: 2, padding: 6 },
  week: { flexDirection: 'row', gap: 2 },
  weekday: { flex: 1, textAlign: 'center' },
  cell: {
    flex: 1,
    alignItems: 'center',
    height: 52,
    paddingTop: 3,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: 'transparent',
  },
  today: { borderColor: GX.red },
  on: { backgroundColor: GX.red },
  count: { minWidth: 20, borderRadius: 10, textAlign: 'center', color: TONES.blue.fg, backgroundColor: '#E0EBEF' },
});
