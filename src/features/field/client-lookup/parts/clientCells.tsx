import { StyleSheet, View } from 'react-native';

import { joined } from '@/core/format/joined';
import { Track } from '@/ui/chart/Track';
import { lettersApart } from '@/ui/people/lettersApart';
import { Pills } from '@/ui/read/cells/Pills';
import { RowEnd } from '@/ui/read/cells/RowEnd';
import { RowSlice } from '@/ui/read/cells/RowSlice';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { ClientHeroView, ClientTile, ReportRow } from '../model/clientRows';

const Soft = ({ text, lines }: { text: string | null; lines?: number }) =>
  text ? (
    <Text variant="caption" numberOfLines={lines} style={styles.soft}>
      {text}
    </Text>
  ) : null;

export const ClientHero = ({ vm }: { vm: ClientHeroView }) => (
  <View style={styles.hero}>
    <View {...hidden()} style={styles.disc}>
      <Text variant="label" weight="semibold" style={styles.onFill}>
        {lettersApart(vm.initials)}
      </Text>
    </View>
    <View style={styles.column}>
      <Text variant="label" weight="semibold" numberOfLines={2} style={styles.ink}>
        {vm.name}
      </Text>
      <Soft text={joined(vm.meta, vm.code)} lines={1} />
      <Soft text={vm.span} />
    </View>
  </View>
);

export const ClientTiles = ({ tiles }: { tiles: readonly ClientTile[] }) => (
  <View style={styles.tiles}>
    {tiles.map(({ key, label, value, tone }) => (
      <View
        key={key}
        accessible
        accessibilityLabel={`${label}: ${value}`}
        style={[styles.tile, tone === 'amber' && styles.warns]}
      >
        <Soft text={label} lines={1} />
        <Text
          variant="title"
          weight="semibold"
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.6}
          style={tone === 'amber' ? styles.warnInk : styles.ink}
        >
          {value}
        </Text>
      </View>
    ))}
  </View>
);

interface RowProps {
  vm: ReportRow;
  first: boolean;
  last: boolean;
  onOpen: (target: string) => void;
}

export const ClientRowCell = ({ vm, ...row }: RowProps) => (
  <RowSlice {...row} target={vm.target} label={vm.a11y}>
    {(pressed) => (
      <View style={[styles.row, pressed && styles.pressed]}>
        <View style={styles.column}>
          {vm.title ? (
            <Text variant="label" weight="semibold" numberOfLines={2} style={styles.ink}>
              {vm.title}
            </Text>
          ) : null}
          <Soft text={vm.meta} />
          <Soft text={vm.sub} />
          {vm.bar !== null && <Track height={6} fill={Math.round(vm.bar * 100)} color={tokens.brand.trust} />}
          <Pills pills={vm.pills} />
          <Soft text={vm.notes.join('\n')} />
        </View>
        {vm.value ? (
          <Text variant="label" weight="semibold" style={styles.value}>
            {vm.value}
          </Text>
        ) : null}
        <RowEnd target={vm.target} />
      </View>
    )}
  </RowSlice>
);

const { textColors, surfaces, brand, flatShadow } = tokens;
const styles = StyleSheet.create({
  hero: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 6 },
  disc: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: brand.trust,
  },
  onFill: { color: textColors.onFill },
  column: { flex: 1, gap: 3 },
  // also a text in the other script begins where the row does
  ink: { alignSelf: 'flex-start', color: textColors.primary },
  soft: { alignSelf: 'flex-start', color: textColors.secondary },
  value: { color: textColors.primary },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 10 },
  tile: {
    flexBasis: '48%',
    flexGrow: 1,
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: 16,
    backgroundColor: surfaces.card,
    boxShadow: flatShadow.hair,
  },
  warns: { backgroundColor: surfaces.warningFill },
  warnInk: { color: textColors.warningInk },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 },
  pressed: { opacity: 0.7 },
});
