import { Pressable, StyleSheet, View } from 'react-native';

import { mirrorChevron } from '@/core/format/direction';
import { ArcMeter } from '@/ui/chart/ArcMeter';
import { Chevron } from '@/ui/shared/Chevron';
import { pressDim } from '@/ui/shared/pressDim';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { BigTileModel } from '../model/hubVM';
import { PillButton } from './PillButton';

interface Props {
  vm: BigTileModel;
  onOpen: (target: string) => void;
}

/** The service that the employee needs most, with how it stands. */
export function BigTile({ vm, onOpen }: Props) {
  const { card, action } = vm;
  return (
    <View style={styles.card}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={joinA11y(card.title, summaryOf(vm))}
        onPress={() => onOpen(card.target)}
        style={areaStyle}
      >
        <View style={styles.head}>
          <Text variant="body" weight="bold" numberOfLines={2} style={styles.title}>
            {card.title}
          </Text>
          <Chevron />
        </View>
        {vm.kind === 'leave' ? <Leave vm={vm} /> : <Queue vm={vm} />}
      </Pressable>
      {action && (
        <PillButton
          label={action.label}
          icon={vm.kind === 'leave' ? 'plus' : undefined}
          tone={vm.kind === 'leave' ? 'trust' : 'charcoal'}
          onPress={() => onOpen(action.target)}
        />
      )}
    </View>
  );
}

function summaryOf(vm: BigTileModel): string {
  const parts =
    vm.kind === 'leave' ? [vm.ring?.remaining, vm.ring?.unit, vm.caption] : [vm.count, vm.countLabel, vm.overdue];
  return parts.filter((part) => part !== null && part !== undefined).join(' ');
}

function Leave({ vm: { ring, caption } }: { vm: Extract<BigTileModel, { kind: 'leave' }> }) {
  return (
    <View style={styles.leave}>
      {ring && (
        <View style={styles.ring}>
          <View {...hidden()} style={{ transform: [{ scaleX: mirrorChevron(1, -1) }] }}>
            <ArcMeter size={RING} stroke={12} pct={100 * ring.fraction} color={trust.fg} track={trust.bg} />
          </View>
          <View style={styles.inRing}>
            <Figure size={22} color={textColors.primary}>
              {ring.remaining}
            </Figure>
            {ring.unit && (
              <Text variant="micro" style={styles.unit}>
                {ring.unit}
              </Text>
            )}
          </View>
        </View>
      )}
      {caption && (
        <Text variant={ring ? 'caption' : 'label'} style={ring ? styles.caption : styles.alone}>
          {caption}
        </Text>
      )}
    </View>
  );
}

function Queue({ vm: { count, countLabel, overdue } }: { vm: Extract<BigTileModel, { kind: 'queue' }> }) {
  return (
    <View style={styles.queue}>
      {count !== null && (
        <Figure size={40} color={textColors.primary}>
          {count}
        </Figure>
      )}
      {countLabel && (
        <Text variant="meta" style={styles.countLabel}>
          {countLabel}
        </Text>
      )}
      {overdue && (
        <Text variant="meta" weight="semibold" style={styles.overdue}>
          {overdue}
        </Text>
      )}
    </View>
  );
}

const RING = 96;
const { textColors, surfaces, flatShadow } = tokens;
const { trust } = tokens.tone;
const styles = StyleSheet.create({
  card: {
    flex: 1,
    justifyContent: 'space-between',
    gap: 14,
    padding: 14,
    borderRadius: 24,
    backgroundColor: surfaces.card,
    boxShadow: flatShadow.hair,
  },
  area: { gap: 10 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 6 },
  title: { flexShrink: 1, color: textColors.primary },
  leave: { alignItems: 'center', gap: 8 },
  ring: { width: RING, height: RING },
  inRing: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  unit: { color: textColors.secondary },
  caption: { textAlign: 'center', color: textColors.secondary },
  alone: { textAlign: 'center', paddingVertical: 12, color: textColors.secondary },
  queue: { gap: 2 },
  countLabel: { color: textColors.secondary },
  overdue: { color: textColors.warningInk },
});
const areaStyle = pressDim(0.75, styles.area);
