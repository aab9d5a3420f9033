/*
 * Draws the card of the learner's week: a title with the goal, a progress bar, a row of days and a
 * closing line. Everything but the title is left out when the view model has nothing for it.
 * WeekCard lays out the days, and DayDisc turns the state of each into a disc.
 */
import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import { Bar } from '../../kit/Bar';
import { stopsOf } from '../../kit/stopsOf';
import { TrainingIcon } from '../../kit/TrainingIcon';
import type { Week } from '../model/homeVM';

/**
 * The state is the key into DISCS, and its type comes from Week, so a new state there also needs a
 * style. Only "done" puts a gradient and a flame on top; the others are the bare disc.
 */
const DayDisc = ({ state }: { state: Week['days'][number]['state'] }) => (
  <View style={[styles.disc, DISCS[state]]}>
    {state === 'done' && (
      <>
        <GradientFill angle={150} radius={15} stops={stopsOf('#F2743A', '#C2410C')} />
        <TrainingIcon name="flame" size={15} color={textColors.onFill} />
      </>
    )}
  </View>
);

/**
 * The bar is tested against null because a fill of 0 still has to show an empty bar. The days are
 * tested with > 0, since a bare length of 0 would be rendered as a number outside a Text.
 */
export const WeekCard = ({ vm: { title, goal, fill, days, line } }: { vm: Week }) => (
  <PulseCard style={styles.card}>
    <View style={styles.weekHead}>
      <Text variant="body" weight="bold" style={styles.grow}>
        {title}
      </Text>
      {goal ? (
        <Text variant="caption" weight="semibold" style={[styles.digits, styles.quiet]}>
          {goal}
        </Text>
      ) : null}
    </View>
    {fill !== null && <Bar fill={fill} track="#F1EBDD" colors={['#D39A2C', '#8A5A08']} />}
    {days.length > 0 && (
      <View style={styles.days}>
        {days.map(({ key, label, state }) => (
          <View key={key} style={styles.day}>
            <DayDisc state={state} />
            <Text variant="micro" narrow numberOfLines={1} style={styles.dayText}>
              {label}
            </Text>
          </View>
        ))}
      </View>
    )}
    {line ? (
      <Text variant="note" style={styles.quiet}>
        {line}
      </Text>
    ) : null}
  </PulseCard>
);

const { textColors, surfaces } = tokens;
/**
 * Each day takes an equal share of the row, however many there are. Tabular digits keep the goal
 * from changing width as its numbers change. The disc's radius of 15 is repeated in the gradient
 * of DayDisc.
 */
const styles = StyleSheet.create({
  grow: { flex: 1, color: textColors.primary },
  quiet: { color: textColors.secondary },
  digits: { fontVariant: ['tabular-nums'] },
  card: { gap: 12, padding: 16 },
  weekHead: { flexDirection: 'row', alignItems: 'baseline', gap: 12 },
  days: { flexDirection: 'row' },
  day: { flex: 1, alignItems: 'center', gap: 4 },
  dayText: { fontSize: 10.5, color: textColors.secondary },
  disc: { alignItems: 'center', justifyContent: 'center', width: 30, height: 30, borderRadius: 15 },
});
/**
 * React Native counts a border as part of the width, so the ring of "today" keeps the disc at 30
 * like the others.
 */
const DISCS = StyleSheet.create({
  done: { backgroundColor: '#C2410C' },
  today: { backgroundColor: surfaces.card, borderWidth: 2, borderColor: textColors.primary },
  idle: { backgroundColor: '#F4F4F1' },
});
