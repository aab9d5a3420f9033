import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Chip } from '@/ui/form/Chip';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PIN_COLORS } from '@/ui/map/mapColors';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { INK_CHIP } from '../../reading/inkChip';
import type { FilterKey, Status } from '../data/filters';
import type { BarPill, CountTile, TagTab } from '../model/filterBar';
import { look } from './look';

// What narrows a list of pharmacies. The view-models decide what is offered.

const { textColors, surfaces, line, directInk } = tokens;
const TILE_INKS = { ink: textColors.primary, amber: textColors.warningInk, plum: directInk } as const;
const TILE_DOTS = { ink: null, amber: PIN_COLORS.quiet, plum: PIN_COLORS.direct } as const;

/** How many pharmacies there are of each state, as buttons. */
export const CountTiles = ({ tiles, onPick }: { tiles: readonly CountTile[]; onPick: (key: Status) => void }) =>
  tiles.length > 0 && (
    <View style={styles.tiles}>
      {tiles.map(({ key, figure, label, tone, selected, a11y }) => (
        <Press
          key={key}
          accessibilityLabel={a11y}
          selected={selected}
          dim={0.8}
          onPress={() => onPick(key)}
          style={[styles.tile, selected && styles.chosen]}
        >
          <Figure size={20} color={TILE_INKS[tone]}>
            {figure}
          </Figure>
          <View style={styles.label}>
            {TILE_DOTS[tone] && <View style={[styles.dot, { backgroundColor: TILE_DOTS[tone] }]} />}
            <Text variant="micro" weight="medium" numberOfLines={2} narrow style={[look.soft, look.shrink]}>
              {label}
            </Text>
          </View>
        </Press>
      ))}
    </View>
  );

export const TagTabs = ({ tabs, onPick }: { tabs: readonly TagTab[]; onPick: (key: string) => void }) =>
  tabs.length > 0 && (
    <View accessibilityRole="tablist" style={look.wrap}>
      {tabs.map(({ key, label, count, selected, a11y }) => (
        <Chip
          key={key}
          accessibilityRole="tab"
          accessibilityLabel={a11y}
          label={label}
          selected={selected}
          skin={INK_CHIP}
          onPress={() => onPick(key)}
          after={
            <Text variant="caption" style={{ color: selected ? textColors.onFill : textColors.secondary }}>
              {count}
            </Text>
          }
        />
      ))}
    </View>
  );

interface BarProps {
  pills: readonly BarPill[];
  onOpen: (key: FilterKey) => void;
  onClear: (key: FilterKey) => void;
}

/** A pill opens its choices; one in force can be taken back beside its name. */
export const FilterBar = ({ pills, onOpen, onClear }: BarProps) => (
  <View style={look.wrap}>
    {pills.map(({ key, label, on }) => (
      <View key={key} style={[styles.pill, key === 'sort' && styles.end]}>
        <Chip
          accessibilityRole="button"
          label={label}
          selected={on}
          skin={INK_CHIP}
          onPress={() => onOpen(key)}
          before={key === 'sort' && <LeaveIcon name="sliders" size={14} color={textColors.blueInk} />}
          after={
            on ? (
              <View style={styles.room} />
            ) : (
              key !== 'sort' && <LeaveIcon name="chevd" size={14} color={textColors.tertiary} />
            )
          }
        />
        {on && (
          <Press accessibilityLabel={label} hitSlop={6} dim={0.7} onPress={() => onClear(key)} style={styles.clear}>
            <LeaveIcon name="cross" size={13} color={textColors.onFill} />
          </Press>
        )}
      </View>
    ))}
  </View>
);

const tile = {
  flex: 1,
  justifyContent: 'space-between',
  gap: 2,
  minHeight: 68,
  padding: 10,
  borderWidth: 1,
  borderColor: line.hair,
  borderRadius: 16,
  backgroundColor: surfaces.card,
} as const;
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: 8 },
  tile,
  chosen: { borderWidth: 1.5, borderColor: textColors.primary },
  label: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  pill: { flexDirection: 'row', maxWidth: '100%' },
  end: { marginStart: 'auto' },
  // the clear button lies over it
  room: { width: 14 },
  clear: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    end: 0,
    width: 34,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
