import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { useT } from '@/core/lang/useT';
import { useMeNav } from '@/features/me/useMeNav';
import { DragList } from '@/ui/list/DragList';
import { dockScroll } from '@/ui/looks/me/dockScroll';
import { MeFrame } from '@/ui/looks/me/MeFrame';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { SlotRow } from '../shortcuts/SlotRow';
import { usePicker } from '../shortcuts/usePicker';
import { removeAt, slotKey } from '../slots';
import { type HomeShortcutsView, useHomeShortcuts } from '../useHomeShortcuts';

/** Which shortcuts stand on Today, and in which order. */
export function ShortcutsSettingsScreen() {
  const t = useT();
  const { back } = useMeNav();
  const view = useHomeShortcuts();
  return (
    <GestureHandlerRootView>
      <MeFrame title={t('me.home_shortcuts')} onBack={back} backLabel={t('common.back')} scroll={dockScroll}>
        {view.ready && <Slots view={view} />}
      </MeFrame>
    </GestureHandlerRootView>
  );
}

function Slots({ view }: { view: HomeShortcutsView }) {
  const t = useT();
  const { slots, save } = view;
  const { choose, picker } = usePicker(view);
  const items = slots.map((slot, index) => ({ key: slotKey(slot, index), slot, index }));
  return (
    <View style={styles.list}>
      <Text variant="note" style={styles.hint}>
        {t('shortcuts.order_hint')}
      </Text>
      <DragList
        data={items}
        keyOf={({ key }) => key}
        enabled
        render={({ slot, index }, _, grip) => (
          <SlotRow slot={slot} grip={grip} onAdd={() => choose(index)} onRemove={() => save(removeAt(slots, index))} />
        )}
        onDrop={(order) => save(order.flatMap((key) => items.find((item) => item.key === key)?.slot ?? []))}
      />
      {picker}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 10 },
  hint: { marginHorizontal: 4, color: tokens.textColors.secondary },
});
