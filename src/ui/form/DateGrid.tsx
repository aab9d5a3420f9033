import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { dateRange, monthName, weekdayName, weekdayOf, weekdayShort } from '@/core/format/days';
import { mirrorChevron } from '@/core/format/direction';
import { shiftPeriod } from '@/core/format/periods';
import type { Translate } from '@/core/lang/i18n';
import { RoundIcon } from '@/ui/button/RoundIcon';
import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { onwardGlyph } from '@/ui/list/Chevron';
import { GridCells, type GridCell } from '@/ui/list/GridCells';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { canPick, hasDays, monthWeeks, nearestMonth, openingMonth, type DayBounds } from './calendarMonth';

interface Props {
  t: Translate;
  title: string;
  value: string | null | undefined;
  bounds: DayBounds;
  onPick: (day: string) => void;
}

/** A month to pick a day from. A press on the month's name shows the whole year, for a day that is far away. */
export function DateGrid({ t, title, value, bounds, onPick }: Props) {
  const [month, setMonth] = useState(() => openingMonth(value, bounds));
  const [wholeYear, setWholeYear] = useState(false);
  const year = month.slice(0, 4);
  const heading = wholeYear ? year : `${monthName(t, Number(month.slice(5)))} ${year}`;

  function pageButton(name: 'previous' | 'next', icon: IconName) {
    const page = shiftPeriod(month, (name === 'next' ? 1 : -1) * (wholeYear ? 12 : 1));
    if (!hasDays(wholeYear ? page.slice(0, 4) : page, bounds)) return <View style={styles.noPage} />;
    const label = t(`shared.date_${name}_${wholeYear ? 'year' : 'month'}`);
    return <RoundIcon icon={icon} accessibilityLabel={label} onPress={() => setMonth(nearestMonth(page, bounds))} />;
  }

  return (
    <View style={styles.body}>
      <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
        {title}
      </Text>
      <View style={styles.pager}>
        {pageButton('previous', mirrorChevron('chevronLeft', 'chevronRight'))}
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={heading}
          accessibilityHint={wholeYear ? undefined : t('shared.date_whole_year')}
          accessibilityLiveRegion="polite"
          aria-expanded={wholeYear}
          hitSlop={4}
          onPress={() => setWholeYear(!wholeYear)}
          style={headingStyle}
        >
          <Text variant="bodyLarge" style={styles.ink}>
            {heading}
          </Text>
          <LeaveIcon name="chevd" size={16} color={tokens.textColors.tertiary} />
        </Pressable>
        {pageButton('next', onwardGlyph())}
      </View>
      <View style={styles.cells}>
        {wholeYear ? (
          <GridCells
            label={heading}
            rows={yearRows(t, month, bounds)}
            onPress={(picked) => {
              setMonth(picked);
              setWholeYear(false);
            }}
          />
        ) : (
          <>
            <Weekdays t={t} />
            <GridCells label={heading} rows={monthRows(t, month, value, bounds)} onPress={onPick} />
          </>
        )}
      </View>
    </View>
  );
}

const SATURDAY_FIRST = [6, 0, 1, 2, 3, 4, 5];

/** For the eye only: each day is read with its weekday. */
function Weekdays({ t }: { t: Translate }) {
  return (
    <View {...hidden()} style={styles.weekdays}>
      {SATURDAY_FIRST.map((weekday) => (
        <Text fixed key={weekday} variant="micro" numberOfLines={1} style={styles.weekday}>
          {weekdayShort(t, weekday)}
        </Text>
      ))}
    </View>
  );
}

function monthRows(t: Translate, month: string, value: Props['value'], bounds: DayBounds): GridCell[][] {
  const cell = (day: string): GridCell => {
    const today = day === bounds.today;
    const spoken = `${weekdayName(t, weekdayOf(day))} ${dateRange(t, day)}`;
    return {
      key: day,
      text: String(Number(day.slice(8))),
      label: today ? t('shared.date_today', { day: spoken }) : spoken,
      selected: day === value,
      marked: today,
      disabled: !canPick(day, bounds),
      outside: !day.startsWith(month),
    };
  };
  return monthWeeks(month).map((week) => week.map(cell));
}

const QUARTERS = [
  [1, 2, 3],
  [4, 5, 6],
  [7, 8, 9],
  [10, 11, 12],
];

function yearRows(t: Translate, month: string, bounds: DayBounds): GridCell[][] {
  const cell = (number: number): GridCell => {
    const key = `${month.slice(0, 4)}-${String(number).padStart(2, '0')}`;
    const text = monthName(t, number);
    const marked = bounds.today.startsWith(key);
    return { key, text, label: text, selected: key === month, marked, disabled: !hasDays(key, bounds) };
  };
  return QUARTERS.map((quarter) => quarter.map(cell));
}

const styles = StyleSheet.create({
  body: { paddingHorizontal: 16, gap: 12 },
  ink: { color: tokens.textColors.primary },
  pager: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  noPage: { width: 44, height: 44 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44, paddingHorizontal: 12 },
  // as high as six weeks, so that the sheet keeps its height when it shows the year
  cells: { gap: 8, minHeight: 290 },
  weekdays: { flexDirection: 'row' },
  weekday: { flex: 1, textAlign: 'center', color: tokens.textColors.tertiary },
});
const headingStyle = pressDim(0.6, styles.heading);
