/*
 * Draws a month as a grid: a header row of names, one row per week of round day cells, and a
 * legend below. It works out no dates itself; each cell's kind picks its colours from one table
 * that the legend swatches share, so a day and its explanation have the same fill. Header names
 * and cells take equal shares of their rows, so the columns line up only when a week has as many
 * cells as the header has names.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { BAND } from '../../kpi/band';
import type { CalendarCell } from '../model/calendar';

const { surfaces, textColors, line } = tokens;

/**
 * Base of normal and today, which spread it first and then set their own borderColor; the other
 * way round the card colour would win.
 */
const circle = { backgroundColor: surfaces.card, borderColor: surfaces.card } as const;
/**
 * A kind added to the union will not compile until it has an entry here. Each circle sets a border
 * colour even where it equals the fill, because the shared style is 1 wide and React Native would
 * draw it black by default. Blank hides its ink but still takes up a cell, which keeps the later
 * days in their columns.
 */
const KINDS: Readonly<Record<CalendarCell['kind'], { readonly circle: object; readonly ink: string }>> = {
  blank: { circle: { borderColor: 'transparent' }, ink: 'transparent' },
  normal: { circle: { ...circle, borderColor: line.hair }, ink: textColors.primary },
  novisit: { circle: { backgroundColor: BAND.red.bar, borderColor: BAND.red.bar }, ink: surfaces.card },
  off: {
    circle: { backgroundColor: surfaces.neutralFill, borderColor: surfaces.neutralFill },
    ink: textColors.tertiary,
  },
  future: { circle: { backgroundColor: surfaces.sunken, borderColor: surfaces.sunken }, ink: textColors.tertiary },
  today: { circle: { ...circle, borderColor: textColors.primary }, ink: textColors.primary },
};

interface Props {
  /**
   * The names are the React keys, so two equal abbreviations in one header would clash.
   */
  header: readonly string[];
  /**
   * The key of a week's first cell is also the key of its row, so blanks need distinct keys too.
   */
  rows: readonly (readonly CalendarCell[])[];
  legend: readonly { readonly kind: CalendarCell['kind']; readonly label: string }[];
}

/** A month at a glance. */
export const MonthCalendar = ({ header, rows, legend }: Props) => (
  <View style={styles.month}>
    <View style={styles.week}>
      {header.map((name) => (
        <Text key={name} fixed variant="micro" numberOfLines={1} style={styles.name}>
          {name}
        </Text>
      ))}
    </View>
    {rows.map((week) => (
      <View key={week[0]?.key} style={styles.week}>
        {week.map(({ key, day, kind }) => (
          <View key={key} style={styles.cell}>
            <View style={[styles.circle, KINDS[kind].circle]}>
              <Text
                fixed
                variant="caption"
                weight={kind === 'novisit' ? 'bold' : undefined}
                style={{ color: KINDS[kind].ink }}
              >
                {day}
              </Text>
            </View>
          </View>
        ))}
      </View>
    ))}
    <View style={styles.legend}>
      {legend.map(({ kind, label }) => (
        <View key={kind} style={styles.item}>
          <View style={[styles.swatch, KINDS[kind].circle, styles.edge]} />
          <Text variant="caption" style={styles.quiet}>
            {label}
          </Text>
        </View>
      ))}
    </View>
  </View>
);

/**
 * Edge stands last in the swatch's style list, so its hairline colour replaces the border of the
 * kind.
 */
const styles = StyleSheet.create({
  month: { gap: 4 },
  week: { flexDirection: 'row' },
  name: { flex: 1, textAlign: 'center', color: textColors.secondary },
  cell: { flex: 1, alignItems: 'center' },
  circle: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: 16 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 6, marginTop: 8 },
  item: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  swatch: { width: 12, height: 12, borderWidth: 1, borderRadius: 6 },
  edge: { borderColor: line.hair },
  quiet: { color: textColors.secondary },
});
