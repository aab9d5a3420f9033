import { StyleSheet, View } from 'react-native';

import { weekdayShort } from '@/core/format/days';
import { monthYear } from '@/core/format/figures';
import { shiftPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { monthWeeks } from '@/ui/form/calendarMonth';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { RoundIcon } from './RoundIcon';
import { useCollect } from './useCollect';

interface Props {
  month: string;
  /** The last month that can be reached. */
  max?: string;
  onChange: (month: string) => void;
}

const SATURDAY_FIRST = [6, 0, 1, 2, 3, 4, 5];

export const chevrons = ({ lang }: ViewContext) =>
  lang === 'ar'
    ? ({ back: 'chevronRight', on: 'chevronLeft' } as const)
    : ({ back: 'chevronLeft', on: 'chevronRight' } as const);

/** The weeks that hold a day of the month. */
export const weeksOf = (month: string) => monthWeeks(month).filter((week) => week.some((day) => day.startsWith(month)));

/** Above a grid of days: the month, the way to its neighbours, and the weekdays. */
export function MonthHead({ month, max, onChange }: Props) {
  const { ctx, t } = useCollect();
  return (
    <>
      <View style={styles.line}>
        <RoundIcon
          icon={chevrons(ctx).back}
          label={t('collect.month_before')}
          onPress={() => onChange(shiftPeriod(month, -1))}
        />
        <SectionHead title={monthYear(ctx, month) ?? month} />
        <RoundIcon
          icon={chevrons(ctx).on}
          label={t('collect.month_after')}
          disabled={month === max}
          onPress={() => onChange(shiftPeriod(month, 1))}
        />
      </View>
      <View {...hidden()} style={styles.line}>
        {SATURDAY_FIRST.map((day) => (
          <Text key={day} narrow variant="caption" numberOfLines={1} style={styles.weekday}>
            {weekdayShort(ctx.t, day)}
          </Text>
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  weekday: { flex: 1, textAlign: 'center', color: tokens.textColors.secondary },
});
