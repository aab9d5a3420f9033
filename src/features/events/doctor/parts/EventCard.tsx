/*
 * Draws one event of the list as a pressable row: colour bar, date chip, then a column of texts
 * with the status and the seats. A press hands the card's target path to the caller, which does
 * the navigating.
 */
import { StyleSheet, View } from 'react-native';

import { DateChip } from '@/ui/form/DateChip';
import { PressRow } from '@/ui/list/PressRow';
import { Pill } from '@/ui/status/Pill';

import { ColourBar } from '../../kit/ColourBar';
import { Hint, Words } from '../../kit/Words';
import type { CardVM } from '../model/listVM';
import { SeatTrack } from './SeatTrack';

/**
 * The whole card is read out as the one label from the view model, so a fact added to the card
 * should go into `a11y` too.
 */
export const EventCard = ({ vm, onOpen }: { vm: CardVM; onOpen: (target: string) => void }) => (
  <PressRow accessibilityLabel={vm.a11y} dim={0.8} onPress={() => onOpen(vm.target)} style={styles.row}>
    <ColourBar colour={vm.colour} />
    {vm.chip && <DateChip chip={vm.chip} />}
    <View style={styles.column}>
      <Hint text={vm.eyebrow} />
      <Words title={vm.title} lines={[vm.meta]} />
      <View style={styles.state}>
        <Pill pill={vm.pill} />
        <Hint text={vm.counts} />
      </View>
      <SeatTrack fill={vm.fill} />
    </View>
  </PressRow>
);

/**
 * The column takes the width that bar and chip leave over. The state row may wrap, so long counts
 * move below the pill instead of being squeezed beside it.
 */
const styles = StyleSheet.create({
  row: { alignItems: 'flex-start', gap: 10, padding: 14 },
  column: { flex: 1, minWidth: 0, gap: 5 },
  state: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 2 },
});
