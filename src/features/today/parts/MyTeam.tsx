/*
 * Shows a team's day in one card: faces with a count, who is off, a note on clashes, and a strip
 * of days with a legend. MyTeam splits the view model among small components that hold no state,
 * and a section without data is not drawn. The legend repeats the amber dot of the day cells, so
 * both take it from the same two styles.
 */
import { StyleSheet, View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import { TodayIcon } from '@/ui/icon/TodayIcon';
import { PulseCard } from '@/ui/list/PulseCard';
import { TodayAvatar } from '@/ui/people/TodayAvatar';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { MyTeamVM, TeamDayCell } from '../model/teamVM';
import { OffToday } from './OffToday';

const { textColors, surfaces, status, brand, line } = tokens;

/** Who is there today, and on which days of the week somebody is not. */
export function MyTeam({ vm }: { vm: MyTeamVM }) {
  // Either faces or counts are enough to draw the head. With neither it is left out entirely, as
  // an empty View would still cost one gap of the card.
  const { avatars, more, counts, off, clash, days, hint } = vm;
  return (
    <PulseCard style={styles.card}>
      {(avatars.length > 0 || counts) && (
        <View style={styles.head}>
          {avatars.length > 0 && <Faces avatars={avatars} more={more} />}
          {counts && (
            <Text variant="body" weight="semibold" style={styles.counts}>
              {counts}
            </Text>
          )}
        </View>
      )}
      {off && <OffToday vm={off} />}
      {clash && <Clash {...clash} />}
      {days.length > 0 && (
        <View style={styles.week}>
          {days.map((day) => (
            <Day key={day.date} {...day} />
          ))}
        </View>
      )}
      {hint && (
        <View style={styles.legend}>
          <View style={[styles.dot, styles.away]} />
          <Text variant="caption" weight="regular" style={styles.hint}>
            {hint}
          </Text>
        </View>
      )}
    </PulseCard>
  );
}

/**
 * Shared by the avatars and the bubble with the rest, so both stand equally high in the row.
 */
const FACE = 34;

/**
 * Each face after the first moves 9 back over the one before: three faces of 34 take 34 + 25 + 25
 * = 84. The bubble overlaps in the same way, and its shadow of 2px matches the ring of the
 * avatars.
 */
const Faces = ({ avatars, more }: Pick<MyTeamVM, 'avatars' | 'more'>) => (
  <View {...hidden()} style={styles.faces}>
    {avatars.map(({ key, initials }, at) => (
      <View key={key} style={at > 0 && styles.next}>
        <TodayAvatar initials={initials} tone="stone" size={FACE} ring={2} dot={false} />
      </View>
    ))}
    {more > 0 && (
      <View style={[styles.next, styles.more]}>
        <Text fixed variant="caption" weight="semibold" style={styles.quiet}>
          {isolateNumber(`+${more}`)}
        </Text>
      </View>
    )}
  </View>
);

/**
 * The caller checks for null first, so the fields can be spread in as props.
 */
function Clash({ text, warning }: NonNullable<MyTeamVM['clash']>) {
  // Without a warning the text stays quiet. Icon and warning ink are kept for the case below.
  if (!warning) {
    return (
      <Text variant="meta" style={styles.quiet}>
        {text}
      </Text>
    );
  }
  return (
    <View style={styles.clash}>
      <TodayIcon name="alert" size={16} color={textColors.warningInk} />
      <Text variant="meta" weight="semibold" style={styles.warning}>
        {text}
      </Text>
    </View>
  );
}

function Day({ short, day, isToday, onLeave, clash, a11y }: TeamDayCell) {
  // A clash wins over today, so a day that is both gets the warning look. For an ordinary day this
  // is false, which a style array ignores.
  const look = clash ? styles.clashDay : isToday && styles.today;
  // One element for the screen reader, which reads a11y in place of the short name and the number.
  // The dot is drawn on each day and merely gets its colour when onLeave is above 0, so the
  // numbers stay level across the week.
  return (
    <View accessible accessibilityLabel={a11y} style={[styles.day, look]}>
      <Text fixed variant="micro" numberOfLines={1} style={clash ? styles.warning : styles.quiet}>
        {short}
      </Text>
      <Text fixed variant="label" weight="bold" style={styles.number}>
        {day}
      </Text>
      <View style={[styles.dot, onLeave > 0 && styles.away]} />
    </View>
  );
}

/**
 * Each day has a border of 1 from the start, so today and clashDay change its colour without
 * changing the size of the cell. With flex 1 and minWidth 0 the days share the width equally,
 * whatever their text.
 */
const styles = StyleSheet.create({
  card: { gap: 10, padding: 16 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, rowGap: 8 },
  counts: { flexShrink: 1, color: textColors.primary },
  legend: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  hint: { flexShrink: 1, color: textColors.tertiary },
  quiet: { color: textColors.secondary },
  warning: { flexShrink: 1, color: textColors.warningInk },
  faces: { flexDirection: 'row', flexWrap: 'wrap', flexShrink: 1 },
  next: { marginStart: -9 },
  more: {
    minWidth: FACE,
    height: FACE,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: FACE / 2,
    backgroundColor: surfaces.neutralFill,
    boxShadow: `0 0 0 2px ${surfaces.card}`,
  },
  clash: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  week: { flexDirection: 'row', gap: 5 },
  day: {
    flex: 1,
    minWidth: 0,
    minHeight: 58,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 1,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: line.hair,
    backgroundColor: surfaces.canvas,
  },
  today: { borderColor: brand.trust, backgroundColor: surfaces.card },
  clashDay: { borderColor: status.warning.ink, backgroundColor: status.warning.fill },
  number: { color: textColors.primary },
  dot: { width: 6, height: 6, borderRadius: 3 },
  away: { backgroundColor: brand.amber },
});
