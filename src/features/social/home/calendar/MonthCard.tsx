import { StyleSheet, View } from 'react-native';

import { weekdayShort } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';
import { Press } from '@/ui/button/Press';
import { Card } from '@/ui/list/Card';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import { PILL, type PillTone } from '@/ui/theme/tones';

import { look } from '../../kit/look';
import { STATUS_KEY, statusTone } from '../../kit/statusPill';
import type { MonthCell } from './monthVM';
import { CATEGORY_KEY } from './observance';

interface Props {
  ctx: ViewContext;
  weeks: readonly (readonly (MonthCell | null)[])[];
  selected: string;
  onPick: (day: string) => void;
}

const WEEK = [0, 1, 2, 3, 4, 5, 6];

export function MonthCard({ ctx: { t }, weeks, selected, onPick }: Props) {
  return (
    <Card>
      <View style={styles.grid}>
        <View style={styles.week}>
          {WEEK.map((day) => (
            <Text key={day} fixed variant="micro" numberOfLines={1} style={[look.secondary, look.fill, look.centred]}>
              {weekdayShort(t, day)}
            </Text>
          ))}
        </View>
        {weeks.map((week) => (
          <View key={week.find(Boolean)?.day} style={styles.week}>
            {WEEK.map((at) => {
              const cell = week[at];
              return cell ? (
                <DayCell key={at} cell={cell} selected={cell.day === selected} onPick={onPick} />
              ) : (
                <View key={at} style={styles.cell} />
              );
            })}
          </View>
        ))}
      </View>
      <View style={[look.wrap, look.hairline, styles.legend]}>
        {(['scheduled', 'published', 'failed'] as const).map((status) => (
          <View key={status} style={look.line}>
            <Dot tone={statusTone(status)} size={8} />
            <Text variant="caption" style={look.secondary}>
              {t(STATUS_KEY[status])}
            </Text>
          </View>
        ))}
        <View style={[look.line, look.shrink]}>
          <View style={styles.diamond} />
          <Text variant="caption" style={[look.secondary, look.shrink]}>
            {Object.values(CATEGORY_KEY)
              .map((key) => t(key))
              .join(' · ')}
          </Text>
        </View>
      </View>
    </Card>
  );
}

function DayCell({ cell, selected, onPick }: { cell: MonthCell } & { selected: boolean; onPick: Props['onPick'] }) {
  return (
    <Press
      accessibilityLabel={cell.a11y}
      selected={selected}
      onPress={() => onPick(cell.day)}
      style={[styles.cell, selected && styles.selected, cell.today && styles.today]}
    >
      <View style={styles.marks}>
        {cell.observance && <View style={styles.diamond} />}
        <Text fixed variant="label" weight={selected || cell.today ? 'semibold' : 'regular'} style={look.primary}>
          {cell.label}
        </Text>
      </View>
      <View style={[styles.marks, styles.dots]}>
        {cell.dots.map(({ id, tone }) => (
          <Dot key={id} tone={tone} size={5} />
        ))}
        {cell.more ? (
          <Text fixed variant="micro" style={[look.secondary, styles.more]}>
            {cell.more}
          </Text>
        ) : null}
      </View>
    </Press>
  );
}

const Dot = ({ tone, size }: { tone: PillTone; size: number }) => (
  <View style={{ width: size, height: size, borderRadius: size, backgroundColor: PILL[tone].ink }} />
);

const styles = StyleSheet.create({
  grid: { paddingHorizontal: 4, paddingTop: 10, paddingBottom: 4 },
  week: { flexDirection: 'row' },
  cell: {
    flex: 1,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    borderWidth: 1.5,
    borderColor: 'transparent',
  },
  selected: { backgroundColor: tokens.surfaces.infoFill },
  today: { borderColor: tokens.textColors.redInk },
  marks: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  dots: { height: 12, gap: 1.5 },
  more: { fontSize: 9, lineHeight: 12 },
  diamond: { width: 6, height: 6, backgroundColor: tokens.brand.amber, transform: [{ rotate: '45deg' }] },
  legend: { columnGap: 14, padding: 12 },
});
