import { Pressable, StyleSheet, View } from 'react-native';

import { Chevron } from '@/ui/list/Chevron';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { BigTileVM } from '../model/bentoVM';
import { BentoRing } from './BentoRing';
import { PillButton } from './PillButton';

interface Props {
  vm: BigTileVM;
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
          <Text narrow variant="body" weight="bold" numberOfLines={2} style={styles.title}>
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

function summaryOf(vm: BigTileVM): string {
  const parts =
    vm.kind === 'leave' ? [vm.ring?.remainingText, vm.ring?.unit, vm.caption] : [vm.count, vm.countLabel, vm.overdue];
  return parts.filter((part) => part !== null && part !== undefined).join(' ');
}

function Leave({ vm: { ring, caption } }: { vm: Extract<BigTileVM, { kind: 'leave' }> }) {
  return (
    <View style={styles.leave}>
      {ring && <BentoRing {...ring} />}
      {caption && (
        <Text narrow variant={ring ? 'caption' : 'label'} style={ring ? styles.caption : styles.alone}>
          {caption}
        </Text>
      )}
    </View>
  );
}

function Queue({ vm: { count, countLabel, overdue } }: { vm: Extract<BigTileVM, { kind: 'queue' }> }) {
  return (
    <View style={styles.queue}>
      {count !== null && (
        <Figure size={40} color={textColors.primary}>
          {count}
        </Figure>
      )}
      {countLabel && (
        <Text narrow variant="meta" style={styles.countLabel}>
          {countLabel}
        </Text>
      )}
      {overdue && (
        <Text narrow variant="meta" weight="semibold" style={styles.overdue}>
          {overdue}
        </Text>
      )}
    </View>
  );
}

const { textColors, surfaces, flatShadow } = tokens;
const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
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
  caption: { textAlign: 'center', color: textColors.secondary },
  alone: { textAlign: 'center', paddingVertical: 12, color: textColors.secondary },
  queue: { gap: 2 },
  countLabel: { color: textColors.secondary },
  overdue: { color: textColors.warningInk },
});
const areaStyle = pressDim(0.75, styles.area);
