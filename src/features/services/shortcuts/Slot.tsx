import { Pressable, StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';
import { FLAT_TILE } from '@/ui/theme/tones';

import type { ShortcutCard } from '../slots';
import { Wiggle } from './Wiggle';

interface CardSlotProps {
  card: ShortcutCard;
  /** What waits behind it. */
  badge: { readonly count: number } | undefined;
  editing: boolean;
  index: number;
  onOpen: () => void;
  onReplace: () => void;
  onLongPress: () => void;
  onRemove: () => void;
}

const badgeText = (count: number): string => (count > 99 ? '99+' : String(count));

function Badge({ count }: { count: number }) {
  if (count <= 0) return null;
  return (
    <View style={styles.badge}>
      <Text fixed variant="micro" weight="bold" style={styles.count}>
        {badgeText(count)}
      </Text>
    </View>
  );
}

/** A shortcut: opens its service, and while it rocks it can be changed or removed. */
export function CardSlot({ card, badge, editing, index, onOpen, onReplace, onLongPress, onRemove }: CardSlotProps) {
  const t = useT();
  const { title: name, icon, tone } = card;
  const shown = editing ? 0 : (badge?.count ?? 0);
  const { bg, fg } = FLAT_TILE[tone];
  return (
    <View style={styles.slot}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={shown > 0 ? t('shortcuts.badge_a11y', { name, count: shown }) : name}
        accessibilityHint={editing ? undefined : t('shortcuts.edit_a11y')}
        delayLongPress={380}
        onPress={editing ? onReplace : onOpen}
        onLongPress={onLongPress}
        style={pressStyle}
      >
        <Wiggle on={editing} delay={(index % 3) * 70}>
          <View style={[styles.tile, { backgroundColor: bg }]}>
            <LeaveIcon name={icon} size={22} strokeWidth={2} color={fg} />
          </View>
        </Wiggle>
        <Badge count={shown} />
        <Text narrow variant="caption" numberOfLines={2} style={styles.title}>
          {name}
        </Text>
      </Pressable>
      {editing && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('shortcuts.remove_a11y', { name })}
          hitSlop={8}
          onPress={onRemove}
          style={styles.remove}
        >
          <View style={styles.minus} />
        </Pressable>
      )}
    </View>
  );
}

/** Room for one more. */
export function EmptySlot({ onPress, onLongPress }: Record<'onPress' | 'onLongPress', () => void>) {
  const t = useT();
  return (
    <View style={styles.slot}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('shortcuts.empty_a11y')}
        onPress={onPress}
        onLongPress={onLongPress}
        style={pressStyle}
      >
        <View style={styles.empty}>
          <LeaveIcon name="plus" size={20} color={textColors.tertiary} />
        </View>
        <Text narrow variant="caption" style={styles.add}>
          {t('shortcuts.add')}
        </Text>
      </Pressable>
    </View>
  );
}

const TILE = 52;
const { textColors, surfaces, line } = tokens;
const tile = { width: TILE, height: TILE, alignItems: 'center', justifyContent: 'center', borderRadius: 18 } as const;
const title = { fontSize: 11.5, textAlign: 'center', color: textColors.primary } as const;
const styles = StyleSheet.create({
  slot: { width: 68, alignItems: 'center' },
  press: { width: '100%', alignItems: 'center', gap: 6 },
  tile,
  empty: { ...tile, borderWidth: 1.5, borderStyle: 'dashed', borderColor: line.hair2 },
  title,
  add: { ...title, color: textColors.secondary },
  badge: {
    position: 'absolute',
    top: -5,
    end: 3,
    minWidth: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 5,
    borderRadius: 10,
    backgroundColor: surfaces.brandRed,
    boxShadow: `0 0 0 2px ${surfaces.canvas}`,
    pointerEvents: 'none',
  },
  count: { color: textColors.onFill },
  remove: {
    position: 'absolute',
    top: -7,
    start: 1,
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    backgroundColor: tokens.flat.charcoal,
    boxShadow: `0 0 0 2px ${surfaces.canvas}`,
  },
  minus: { width: 10, height: 2, borderRadius: 1, backgroundColor: surfaces.card },
});
const pressStyle = pressDim(0.7, styles.press);
