import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';

import { ColourBar } from '../../kit/ColourBar';
import { Hint, Words } from '../../kit/Words';
import type { LegacyVM } from '../model/legacyVM';

export function LegacyRow({ vm, onPress }: { vm: LegacyVM; onPress: () => void }) {
  const lines = [vm.subtitle, vm.when, vm.venue, vm.counts];
  return (
    <PressRow
      accessibilityLabel={joinA11y(vm.eyebrow, vm.title, ...lines, vm.pill.label, vm.full)}
      onPress={onPress}
      style={styles.row}
    >
      <ColourBar colour={vm.colour} />
      <View style={styles.column}>
        <Hint text={vm.eyebrow} />
        <Words title={vm.title} lines={lines} />
        <View style={styles.tags}>
          <Pill pill={vm.pill} />
          {vm.full && <Pill pill={{ label: vm.full, tone: 'red' }} />}
        </View>
      </View>
    </PressRow>
  );
}

const styles = StyleSheet.create({
  row: { padding: 14 },
  column: { flex: 1, minWidth: 0, gap: 4 },
  tags: { flexDirection: 'row', gap: 8 },
});
