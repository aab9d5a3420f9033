import { Pressable, StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import type { Grip } from '@/ui/list/DragList';
import { PulseCard } from '@/ui/list/PulseCard';
import { Tile } from '@/ui/list/Tile';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { ShortcutSlot } from '../slots';

interface Props {
  slot: ShortcutSlot;
  grip: Grip;
  onAdd: () => void;
  onRemove: () => void;
}

/** A slot in the list that orders them. */
export function SlotRow({ slot, grip, onAdd, onRemove }: Props) {
  const t = useT();
  const card = slot.kind === 'card' ? slot.card : null;
  return (
    <PulseCard style={styles.row}>
      {grip(
        <Text fixed weight="bold" accessibilityLabel="⋮⋮" style={styles.grip}>
          ⋮⋮
        </Text>,
      )}
      {card ? <Tile tone={card.tone} icon={card.icon} size={34} /> : <View style={styles.free} />}
      <Text
        variant="body"
        weight={card ? 'semibold' : 'regular'}
        numberOfLines={2}
        style={card ? styles.title : styles.freeText}
      >
        {card?.title ?? t('shortcuts.empty_slot')}
      </Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={card ? t('shortcuts.remove_a11y', { name: card.title }) : t('shortcuts.empty_a11y')}
        hitSlop={10}
        onPress={card ? onRemove : onAdd}
        style={buttonStyle}
      >
        {card ? (
          <View style={styles.minus} />
        ) : (
          <LeaveIcon name="plus" size={18} strokeWidth={2} color={textColors.primary} />
        )}
      </Pressable>
    </PulseCard>
  );
}

const { textColors, surfaces, line } = tokens;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 58, paddingEnd: 12 },
  grip: { paddingVertical: 16, paddingHorizontal: 14, color: textColors.tertiary },
  free: { width: 34, height: 34, borderRadius: 13, borderWidth: 1.5, borderStyle: 'dashed', borderColor: line.hair2 },
  title: { flex: 1, marginHorizontal: 12, color: textColors.primary },
  freeText: { flex: 1, marginHorizontal: 12, color: textColors.secondary },
  button: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
    backgroundColor: surfaces.neutralFill,
  },
  minus: { width: 12, height: 2, borderRadius: 1, backgroundColor: textColors.primary },
});
const buttonStyle = pressDim(0.6, styles.button);
