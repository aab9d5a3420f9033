import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { dateRange, weekdayName } from '@/core/format/days';
import { useT } from '@/core/lang/useT';
import { PressRow } from '@/ui/list/PressRow';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { localDateStr, localMidnight } from '../base/localDays';
import { SOFT_INK } from './ink';
import { Tag } from './Tag';

const FRIDAY = 5;
const DAYS = 30;

interface Props {
  /** As 2026-03-05, by the phone's calendar. */
  onPick: (day: string) => void;
  value?: string | null;
  /** 0 begins today, 1 tomorrow. */
  first?: number;
}

/** The coming days, for a sheet. Fridays are dim, and can be picked all the same. */
export function DayList({ onPick, value, first = 0 }: Props) {
  const t = useT();
  const [today] = useState(() => localMidnight());
  return (
    <View role="radiogroup">
      {Array.from({ length: DAYS }, (_, at) => {
        const date = localMidnight(today, first + at);
        const day = localDateStr(date);
        const [weekday, label] = [weekdayName(t, date.getDay()), dateRange(t, day)];
        const tag = first + at === 0 ? t('common.today') : null;
        const isOff = date.getDay() === FRIDAY;
        return (
          <PressRow
            key={day}
            accessibilityRole="radio"
            accessibilityLabel={joinA11y(weekday, label, tag)}
            selected={day === value}
            onPress={() => onPick(day)}
            style={[styles.row, at > 0 && styles.next]}
          >
            <Text variant="body" weight={isOff ? 'regular' : 'semibold'} style={isOff ? styles.dim : styles.ink}>
              {weekday}
            </Text>
            <Text variant="body" style={[styles.date, isOff ? styles.dim : styles.ink]}>
              {label}
            </Text>
            {tag && <Tag tone="red" label={tag} />}
            {day === value && <GlassIcon name="checkmark" size={18} color={GX.trust} />}
          </PressRow>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 48 },
  next: { borderTopWidth: 1, borderTopColor: GX.sep },
  date: { flex: 1 },
  ink: { color: GX.label },
  dim: { color: SOFT_INK },
});
