import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { ME_PATH } from '@/features/me/links';
import { dockScroll } from '@/ui/me/dockScroll';
import { MeFrame } from '@/ui/me/MeFrame';
import { PulseCard } from '@/ui/pulse/PulseCard';
import { LeaveIcon } from '@/ui/shared/LeaveIcon';
import { pressDim } from '@/ui/shared/pressDim';
import { Tile } from '@/ui/shared/Tile';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import { DragList, type Grip } from '@/ui/widgets/DragList';

import { ShortcutPicker } from '../shortcuts/ShortcutPicker';
import { keysOf, placeAt, removeAt, type ShortcutCard, type ShortcutSlot } from '../shortcuts/slots';
import { type HomeShortcutsView, useHomeShortcuts } from '../useHomeShortcuts';

/** Which shortcuts stand on Today, and in which order. */
export function ShortcutsSettingsScreen() {
  const { t } = useTranslation();
  const { back } = useNav(false, ME_PATH);
  const view = useHomeShortcuts();
  return (
    <MeFrame title={t('me.home_shortcuts')} onBack={back} backLabel={t('common.back')} scroll={dockScroll}>
      {view && <Slots view={view} />}
    </MeFrame>
  );
}

const keyOf = ({ key }: ShortcutSlot) => key;

function Slots({ view: { slots, groups, save } }: { view: HomeShortcutsView }) {
  const { t } = useTranslation();
  const [choosing, setChoosing] = useState<number | null>(null);
  const filled = slots.filter(({ kind }) => kind === 'card');
  const row = (slot: ShortcutSlot, index: number, grip: Grip) =>
    slot.kind === 'card' && <CardRow card={slot.card} grip={grip} onRemove={() => save(removeAt(slots, index))} />;
  return (
    <View style={styles.list}>
      <Text variant="note" style={styles.hint}>
        {t('shortcuts.order_hint')}
      </Text>
      <DragList
        data={filled}
        keyOf={keyOf}
        enabled={filled.length > 1}
        render={row}
        onDrop={(keys) => save(keys.flatMap((key) => filled.filter((slot) => slot.key === key)))}
      />
      {slots.slice(filled.length).map((slot, at) => (
        <Pressable
          key={slot.key}
          accessibilityRole="button"
          accessibilityLabel={t('shortcuts.empty_a11y')}
          onPress={() => setChoosing(filled.length + at)}
          style={emptyStyle}
        >
          <LeaveIcon name="plus" size={20} color={textColors.tertiary} />
          <Text variant="body" style={styles.emptyText}>
            {t('shortcuts.empty_slot')}
          </Text>
        </Pressable>
      ))}
      <ShortcutPicker
        visible={choosing !== null}
        groups={groups}
        pinned={new Set(keysOf(slots))}
        onClose={() => setChoosing(null)}
        onPick={(card) => {
          if (choosing !== null) save(placeAt(slots, card, choosing));
          setChoosing(null);
        }}
      />
    </View>
  );
}

interface CardRowProps {
  card: ShortcutCard;
  grip: Grip;
  onRemove: () => void;
}

function CardRow({ card: { title: name, icon, tone }, grip, onRemove }: CardRowProps) {
  const { t } = useTranslation();
  return (
    <PulseCard style={styles.row}>
      {grip(
        <Text weight="bold" style={styles.grip}>
          ⋮⋮
        </Text>,
      )}
      <Tile tone={tone} icon={icon} size={34} />
      <Text variant="body" weight="semibold" numberOfLines={2} style={styles.title}>
        {name}
      </Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('shortcuts.remove_a11y', { name })}
        onPress={onRemove}
        style={removeStyle}
      >
        <LeaveIcon name="remove" size={18} color={textColors.secondary} />
      </Pressable>
    </PulseCard>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  list: { gap: 10 },
  hint: { marginHorizontal: 4, color: textColors.secondary },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 58 },
  grip: { paddingVertical: 16, paddingHorizontal: 14, color: textColors.tertiary },
  title: { flex: 1, color: textColors.primary },
  remove: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  empty: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 58,
    paddingHorizontal: 16,
    borderRadius: 20,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: tokens.line.hair2,
  },
  emptyText: { color: textColors.secondary },
});
const removeStyle = pressDim(0.6, styles.remove);
const emptyStyle = pressDim(0.6, styles.empty);
