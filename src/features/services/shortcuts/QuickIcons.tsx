import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useInView } from '@/core/feature/useInView';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { PillButton } from '../parts/PillButton';
import { removeAt, slotKey } from '../slots';
import type { HomeShortcutsView } from '../useHomeShortcuts';
import { CardSlot, EmptySlot } from './Slot';
import { usePicker } from './usePicker';

/** The employee's own way to the services, changed where it stands: hold one of them. */
export function QuickIcons({ view }: { view: HomeShortcutsView }) {
  const t = useT();
  const { ready, slots, badges, open, save } = view;
  const { choose, picker } = usePicker(view);
  const [editing, setEditing] = useState(false);
  // the tab stays mounted behind others
  if (!useInView() && editing) setEditing(false);
  if (!ready) return null;

  function edit(): void {
    if (editing) return;
    haptics.play('medium');
    setEditing(true);
  }
  return (
    <View style={styles.box}>
      {editing && (
        <View accessibilityLiveRegion="polite" style={styles.bar}>
          <Text variant="meta" style={styles.hint}>
            {t('shortcuts.edit_hint')}
          </Text>
          <PillButton label={t('shortcuts.done')} onPress={() => setEditing(false)} />
        </View>
      )}
      <View style={styles.row}>
        {slots.map((slot, index) =>
          slot.kind === 'card' ? (
            <CardSlot
              key={slotKey(slot, index)}
              card={slot.card}
              badge={badges[slot.card.key]}
              editing={editing}
              index={index}
              onOpen={() => open(slot.card)}
              onReplace={() => choose(index)}
              onLongPress={edit}
              onRemove={() => save(removeAt(slots, index))}
            />
          ) : (
            <EmptySlot key={slotKey(slot, index)} onPress={() => choose(index)} onLongPress={edit} />
          ),
        )}
      </View>
      {picker}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { marginTop: 18 },
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12, marginBottom: 16 },
  hint: { flex: 1, color: tokens.textColors.secondary },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
});
