import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { Pills } from '@/ui/read/cells/Pills';
import { RowEnd } from '@/ui/read/cells/RowEnd';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { CommentsLink } from '../../reading/CommentsLink';
import type { DayReportItem } from '../model/dayItems';
import { Caption } from './Caption';
import { look } from './look';

interface Props {
  item: Extract<DayReportItem, { type: 'timeline' }>;
  onOpen: (target: string) => void;
}

/** One visit of a day, beside the rail that runs from the first to the last. */
export function TimelineCall({ item: { vm, dot, first, last }, onOpen }: Props) {
  const { target } = vm;
  const [backgroundColor, borderColor] = DOTS[dot];
  return (
    <View style={styles.row}>
      <View style={styles.rail}>
        <View style={[styles.above, !first && styles.drawn]} />
        <View style={[styles.dot, { backgroundColor, borderColor }]} />
        <View style={[styles.below, !last && styles.drawn]} />
      </View>
      <View style={[look.card, styles.card]}>
        <PressRow accessibilityLabel={vm.a11y} onPress={target ? () => onOpen(target) : undefined} style={look.row}>
          <View style={look.column}>
            <Caption weight="semibold">{vm.time}</Caption>
            <Text variant="label" weight="semibold" numberOfLines={2} style={look.ink}>
              {vm.title}
            </Text>
            <Caption>{vm.meta}</Caption>
            <Pills pills={vm.pills} />
            {Array.from(vm.notes, (note, at) => (
              <View key={at} style={[look.noteBox, styles.note]}>
                <Text variant="body" style={look.ink}>
                  {note}
                </Text>
              </View>
            ))}
            <Caption style={look.faint}>{vm.noNote}</Caption>
          </View>
          <RowEnd target={target} />
        </PressRow>
        {vm.comments && <CommentsLink link={vm.comments} onOpen={onOpen} />}
      </View>
    </View>
  );
}

export const GapRow = ({ label }: { label: string }) => (
  <View style={styles.row}>
    <View style={styles.rail}>
      <View style={[styles.below, styles.drawn]} />
    </View>
    <Caption style={[look.faint, styles.gap]}>{label}</Caption>
  </View>
);

const { brand, status, line } = tokens;
const DOTS = {
  counted: [brand.onlineDot, status.success.fill],
  not_counted: [brand.amber, status.warning.fill],
  live: [brand.trust, status.info.fill],
  open: [brand.stoneDeep, status.neutral.fill],
  plain: [brand.stone, status.neutral.fill],
} as const;
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  rail: { width: 58, alignItems: 'center' },
  above: { width: 2, height: 14 },
  below: { flex: 1, width: 2 },
  drawn: { opacity: 0.6, backgroundColor: line.hair2 },
  dot: { width: 20, height: 20, borderWidth: 4, borderRadius: 10 },
  card: { flex: 1 },
  note: { marginTop: 4 },
  gap: { flex: 1, minHeight: 30, paddingTop: 2, paddingHorizontal: 14 },
});
