import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';

import { haptics } from '@/platform/haptics/haptics';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { PillButton } from './parts/PillButton';
import { ShortcutPicker } from './shortcuts/ShortcutPicker';
import { CardSlot, EmptySlot } from './shortcuts/Slot';
import { keysOf, placeAt, removeAt } from './shortcuts/slots';
import { type HomeShortcutsView, useHomeShortcuts } from './useHomeShortcuts';

/** The employee's own way to the services, changed where it stands: hold one of them. */
export function QuickIcons() {
  const view = useHomeShortcuts();
  return view && <Shortcuts view={view} />;
}

function Shortcuts({ view: { slots, badges, groups, open, save } }: { view: HomeShortcutsView }) {
  const { t } = useTranslation();
  const [editing, setEditing] = useState(false);
  const [choosing, setChoosing] = useState<number | null>(null);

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
              key={slot.key}
              card={slot.card}
              count={badges[slot.card.key] ?? 0}
              editing={editing}
              index={index}
              onPress={() => (editing ? setChoosing(index) : open(slot.card))}
              onLongPress={edit}
              onRemove={() => save(removeAt(slots, index))}
            />
          ) : (
            <EmptySlot key={slot.key} onPress={() => setChoosing(index)} onLongPress={edit} />
          ),
        )}
      </View>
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

const styles = StyleSheet.create({
  box: { gap: 14, marginTop: 18 },
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  hint: { flex: 1, color: tokens.textColors.secondary },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
});
