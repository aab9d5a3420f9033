/*
 * Holds the building blocks of the learner's training home: entry links, stats, assigned courses,
 * area tiles, leaderboard rows and badges. Each takes view models with finished texts and keeps no
 * state; those that lead somewhere pass their target to `onOpen` through `Tap`. Lists that belong
 * in one card either sit in a `PulseCard` as a whole or come as `CardSlice` rows that are told
 * whether they are first or last. The styles at the end are shared among them, so a change there
 * can reach several blocks.
 */
import { StyleSheet, View } from 'react-native';

import { CardSlice } from '@/ui/list/CardSlice';
import { PulseCard } from '@/ui/list/PulseCard';
import { lettersApart } from '@/ui/people/lettersApart';
import { Hair } from '@/ui/read/cells/Hair';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import { Glyph } from '../../kit/Glyph';
import { stopsOf } from '../../kit/stopsOf';
import { TrainingIcon, type TrainingIconName } from '../../kit/TrainingIcon';
import type { Area, AssignedRow, Badge, BoardLine, Entry, Stats } from '../model/homeVM';
import { Chev, NoteLine, type Open, Tap } from './pieces';

/**
 * The hairline belongs to the lower of two entries: with three entries, lines appear above the
 * second and the third, and none at the card's top edge.
 */
export const Entries = ({ entries, onOpen }: { entries: readonly Entry[]; onOpen: Open }) => (
  <PulseCard>
    {entries.map(({ key, title, icon, tone, target }, at) => (
      <View key={key}>
        <Hair show={at > 0} />
        <Tap target={target} onOpen={onOpen} label={title}>
          <View style={styles.row}>
            <Glyph icon={icon} tone={tone} size={38} />
            <Text variant="label" weight="semibold" style={styles.grow}>
              {title}
            </Text>
            <Chev />
          </View>
        </Tap>
      </View>
    ))}
  </PulseCard>
);

/**
 * `label` is the spoken form of the short `text`. When it is null, the text itself is read out.
 */
interface StatProps {
  icon: TrainingIconName;
  color: string;
  text: string;
  label: string | null;
}

const Stat = ({ icon, color, text, label }: StatProps) => (
  <View accessible accessibilityLabel={label ?? text} style={styles.stat}>
    <TrainingIcon name={icon} size={16} color={color} />
    <Text variant="label" weight="bold" style={[styles.digits, { color: textColors.primary }]}>
      {text}
    </Text>
  </View>
);

/**
 * A stat without a text is left out. The flexible spacer is always there, so the level stays at
 * the far end even when streak and points are both missing.
 */
export const StatsRow = ({ vm }: { vm: Stats }) => (
  <View style={styles.stats}>
    {vm.streak ? <Stat icon="flame" color="#D9480F" text={vm.streak} label={vm.streakA11y} /> : null}
    {vm.xp ? <Stat icon="bolt" color={tokens.tone.amber.fg} text={vm.xp} label={vm.xpA11y} /> : null}
    <View style={styles.space} />
    {vm.level ? (
      <View style={[styles.stat, styles.level]}>
        <Text variant="caption" weight="semibold" numberOfLines={1} style={styles.levelText}>
          {vm.level}
        </Text>
      </View>
    ) : null}
  </View>
);

/**
 * The position of a row in its run, set by the caller. A wrong value puts the hairline or the
 * rounded corners in the wrong place.
 */
interface Run {
  first: boolean;
  last: boolean;
}

/**
 * Being overdue changes both the icon and its tone, so the state doesn't rest on colour alone.
 */
export const AssignedCell = ({ vm, first, last, onOpen }: Run & { vm: AssignedRow; onOpen: Open }) => (
  <CardSlice first={first} last={last}>
    <Hair show={!first} />
    <Tap target={vm.target} onOpen={onOpen} label={vm.a11y}>
      <View style={styles.row}>
        <Glyph icon={vm.overdue ? 'shield' : 'play'} tone={vm.overdue ? 'red' : 'trust'} size={38} />
        <View style={styles.texts}>
          <Text variant="label" weight="semibold" numberOfLines={2} style={{ color: textColors.primary }}>
            {vm.title}
          </Text>
          {vm.meta ? (
            <Text variant="caption" numberOfLines={2} style={styles.quiet}>
              {vm.meta}
            </Text>
          ) : null}
          <NoteLine text={vm.note} />
        </View>
        {vm.pill && <Pill pill={vm.pill} />}
      </View>
    </Tap>
  </CardSlice>
);

/**
 * The outer cell takes an equal share of the row, because the flexible width must sit on the row's
 * direct child and not on the card inside the `Tap`.
 */
const AreaTile = ({ area, onOpen }: { area: Area; onOpen: Open }) => (
  <View style={styles.cell}>
    <Tap target={area.target} onOpen={onOpen} label={joinA11y(area.title, area.meta)}>
      <PulseCard style={styles.tile}>
        <Glyph icon={area.icon} tone={area.tone} size={40} />
        <View>
          <Text variant="label" weight="semibold" style={{ color: textColors.primary }}>
            {area.title}
          </Text>
          <Text variant="micro" style={styles.quiet}>
            {area.meta}
          </Text>
        </View>
      </PulseCard>
    </Tap>
  </View>
);

/** Two to a row. A lone one keeps half the width. */
export function Areas({ areas, onOpen }: { areas: readonly Area[]; onOpen: Open }) {
  // Five areas give three rows, cut at 0 to 2, 2 to 4 and 4 to 6. The last slice runs past the end
  // and simply holds one area. An empty list gives no rows.
  const rows = Array.from({ length: Math.ceil(areas.length / 2) }, (_, at) => areas.slice(2 * at, 2 * at + 2));
  // A row takes the key of its first area; each row has one, and the optional access is there for
  // the type. The empty cell fills the second half, without which a lone tile would stretch over
  // the full width.
  return (
    <View style={styles.grid}>
      {rows.map((row) => (
        <View key={row[0]?.key} style={styles.gridRow}>
          {row.map((area) => (
            <AreaTile key={area.key} area={area} onOpen={onOpen} />
          ))}
          {row.length === 1 && <View style={styles.cell} />}
        </View>
      ))}
    </View>
  );
}

/**
 * A leaderboard row is read as one element through `vm.a11y` and can't be pressed, hence no
 * `onOpen`.
 */
export function BoardCell({ vm, first, last }: Run & { vm: BoardLine }) {
  // The learner's own row gets a darker avatar, and the initials below switch to the light ink to
  // match.
  const [light, dark] = vm.me ? (['#A08B6E', tokens.brand.stoneDeep] as const) : flat.avatar;
  // The own row has a tinted background that would fill the card's corners as a square, so it is
  // rounded itself when it is first or last; a single row gets both. Other rows have no background
  // and need no rounding.
  return (
    <CardSlice first={first} last={last}>
      <Hair show={!first} />
      <View
        accessible
        accessibilityLabel={vm.a11y}
        style={[styles.boardRow, vm.me && styles.me, vm.me && first && styles.top, vm.me && last && styles.bottom]}
      >
        <Text variant="label" weight="bold" style={styles.rank}>
          {vm.rank}
        </Text>
        <View style={styles.avatar}>
          <GradientFill angle={135} radius={17} stops={stopsOf(light, dark)} />
          <Text
            fixed
            variant="caption"
            weight="bold"
            style={{ color: vm.me ? textColors.onFill : textColors.stoneInk }}
          >
            {lettersApart(vm.initials)}
          </Text>
        </View>
        <Text variant="label" weight="semibold" numberOfLines={1} style={styles.grow}>
          {vm.name}
        </Text>
        <Text variant="label" weight="bold" style={styles.points}>
          {vm.points}
        </Text>
      </View>
    </CardSlice>
  );
}

/**
 * Short side text, inset by 4 on both sides.
 */
export const Note = ({ text }: { text: string }) => (
  <Text variant="caption" weight="regular" style={[styles.quiet, styles.note]}>
    {text}
  </Text>
);

/**
 * The badges share a single row in equal parts and don't wrap, so each further badge makes all of
 * them narrower. Badges not yet earned stay visible, with the glyph switched off, a paler name and
 * the disabled state for screen readers.
 */
export const Badges = ({ badges }: { badges: readonly Badge[] }) => (
  <View style={styles.gridRow}>
    {badges.map(({ code, name, icon, tone, earned }) => (
      <View
        key={code}
        accessible
        accessibilityLabel={name}
        accessibilityState={{ disabled: !earned }}
        style={styles.badge}
      >
        <Glyph icon={icon} tone={tone} size={44} off={!earned} />
        <Text
          variant="micro"
          weight="semibold"
          narrow
          numberOfLines={2}
          style={[styles.badgeName, { color: earned ? '#3A3A40' : textColors.tertiary }]}
        >
          {name}
        </Text>
      </View>
    ))}
  </View>
);

const { textColors, surfaces, flat, flatShadow } = tokens;
/**
 * Spread into several styles below. Those that need another gap, such as `stat` with 6, set it
 * after the spread, since the later value wins.
 */
const row = { flexDirection: 'row', alignItems: 'center', gap: 12 } as const;
const center = { alignItems: 'center', justifyContent: 'center' } as const;
/**
 * `top` and `bottom` name their corners by start and end, so they also hold in right-to-left
 * layouts. The avatar's radius of 17 is half of its 34 and equals the radius given to its
 * gradient. Rank, points and stats use tabular figures, so digits keep one width from row to row.
 */
const styles = StyleSheet.create({
  row: { ...row, minHeight: 66, paddingVertical: 12, paddingHorizontal: 14 },
  grow: { flex: 1, color: textColors.primary },
  space: { flex: 1 },
  texts: { flex: 1, gap: 2 },
  quiet: { color: textColors.secondary },
  digits: { fontVariant: ['tabular-nums'] },
  stats: { flexDirection: 'row', gap: 8 },
  stat: {
    ...row,
    gap: 6,
    minHeight: 34,
    paddingHorizontal: 12,
    borderRadius: 17,
    backgroundColor: surfaces.card,
    boxShadow: flatShadow.hair,
  },
  level: { flexShrink: 1 },
  levelText: { flexShrink: 1, color: '#3A3A40' },
  grid: { gap: 12 },
  gridRow: { flexDirection: 'row', gap: 10 },
  cell: { flex: 1 },
  tile: { gap: 10, padding: 14, minHeight: 118 },
  boardRow: { ...row, minHeight: 54, paddingVertical: 8, paddingHorizontal: 14 },
  me: { backgroundColor: '#FBF7F0' },
  top: { borderTopStartRadius: 22, borderTopEndRadius: 22 },
  bottom: { borderBottomStartRadius: 22, borderBottomEndRadius: 22 },
  rank: { width: 22, textAlign: 'center', color: textColors.secondary, fontVariant: ['tabular-nums'] },
  avatar: { ...center, width: 34, height: 34, borderRadius: 17 },
  points: { color: textColors.warningInk, fontVariant: ['tabular-nums'] },
  note: { paddingHorizontal: 4 },
  badge: {
    flex: 1,
    alignItems: 'center',
    gap: 8,
    paddingVertical: 12,
    paddingHorizontal: 4,
    borderRadius: 18,
    backgroundColor: surfaces.card,
    boxShadow: flatShadow.hair,
  },
  badgeName: { textAlign: 'center', fontSize: 11 },
});
