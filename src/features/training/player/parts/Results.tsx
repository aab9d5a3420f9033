import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { stopsOf } from '../../kit/stopsOf';
import type { BadgeVM, ResultsVM, ResultTileVM } from '../model/resultsVM';
import { OutlineAction } from './OutlineAction';
import { PlayerIcon } from './PlayerIcon';

const { tone, surfaces, textColors, status, shadow, brand, tileGradient } = tokens;

/** A finished lesson. Its main button is the screen's. */
export function Results({ vm, onCertificate }: { vm: ResultsVM; onCertificate: (target: string) => void }) {
  const { title, subtitle, tiles, note, badges, level, course } = vm;
  return (
    <View style={styles.page}>
      <Medal />
      <View style={styles.head}>
        <Text variant="display" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {subtitle && (
          <Text variant="body" style={styles.subtitle}>
            {subtitle}
          </Text>
        )}
      </View>
      {tiles.length > 0 && (
        <View style={styles.tiles}>
          {tiles.map((tile) => (
            <ResultTile key={tile.key} tile={tile} />
          ))}
        </View>
      )}
      {note && (
        <Text variant="note" style={styles.note}>
          {note}
        </Text>
      )}
      {badges.map((badge) => (
        <BadgeRow key={badge.code} badge={badge} />
      ))}
      {level && (
        <Text variant="label" style={styles.level}>
          {level}
        </Text>
      )}
      {course && (
        <View style={styles.course}>
          <Text variant="heading" style={styles.passed}>
            {course.title}
          </Text>
          <OutlineAction label={course.button} onPress={() => onCertificate(course.target)} />
        </View>
      )}
    </View>
  );
}

const GOLD = 'rgba(201,138,43,';
const HALOS = `0 0 0 10px ${GOLD}0.22), 0 0 0 22px ${GOLD}0.10), 0 24px 40px -18px rgba(122,78,11,0.5)`;

function Medal() {
  return (
    <View {...hidden()} style={styles.medal}>
      <GradientFill angle={150} radius={70} stops={stopsOf(...tileGradient.amber)} />
      <View style={styles.shine} />
      <PlayerIcon name="check" size={64} strokeWidth={2.4} color={textColors.onFill} />
    </View>
  );
}

const TILES = {
  xp: { icon: 'bolt', iconColor: brand.amber, ink: textColors.warningInk },
  accuracy: { icon: null, iconColor: '', ink: textColors.successInk },
  streak: { icon: 'flame', iconColor: '#C2410C', ink: '#9A3412' },
} as const;

function ResultTile({ tile: { key, label, value } }: { tile: ResultTileVM }) {
  const { icon, iconColor, ink } = TILES[key];
  return (
    <View accessible accessibilityLabel={`${label} ${value}`} style={styles.tile}>
      <Text narrow variant="micro" style={styles.label}>
        {label}
      </Text>
      <View style={styles.value}>
        {icon && <PlayerIcon name={icon} size={18} color={iconColor} fill={iconColor} />}
        <Text narrow variant="heading" weight="heavy" style={{ color: ink }}>
          {value}
        </Text>
      </View>
    </View>
  );
}

function BadgeRow({ badge: { title, desc } }: { badge: BadgeVM }) {
  return (
    <View style={styles.badge}>
      <View style={styles.flame}>
        <PlayerIcon name="flame" size={22} color={tone.amber.fg} />
      </View>
      <View style={{ flex: 1 }}>
        <Text variant="label" weight="bold" style={{ color: textColors.primary }}>
          {title}
        </Text>
        {desc && (
          <Text variant="caption" weight="regular" style={{ color: textColors.secondary }}>
            {desc}
          </Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { marginTop: 40, gap: 16 },
  medal: {
    alignSelf: 'center',
    width: 140,
    height: 140,
    borderRadius: 70,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tileGradient.amber[1],
    boxShadow: HALOS,
  },
  shine: {
    position: 'absolute',
    top: 12,
    start: 18,
    width: 68,
    height: 68,
    borderRadius: 34,
    backgroundColor: 'rgba(255,255,255,0.18)',
  },
  head: { marginTop: 18, gap: 6 },
  title: { textAlign: 'center', color: textColors.primary },
  subtitle: { textAlign: 'center', color: textColors.secondary },
  tiles: { flexDirection: 'row', gap: 10 },
  tile: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 4,
    borderRadius: 18,
    paddingHorizontal: 6,
    paddingVertical: 12,
    backgroundColor: surfaces.card,
    boxShadow: shadow.lift1,
  },
  label: { textAlign: 'center', color: textColors.secondary },
  value: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  note: {
    borderRadius: 14,
    overflow: 'hidden',
    padding: 12,
    textAlign: 'center',
    color: status.offline.ink,
    backgroundColor: status.offline.fill,
  },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: 18,
    padding: 12,
    backgroundColor: surfaces.card,
    boxShadow: shadow.lift1,
  },
  flame: {
    width: 46,
    height: 46,
    borderRadius: 23,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tone.amber.bg,
  },
  level: { textAlign: 'center', color: textColors.warningInk },
  course: { gap: 12, alignItems: 'center', marginTop: 8 },
  passed: { textAlign: 'center', color: textColors.successInk },
});
