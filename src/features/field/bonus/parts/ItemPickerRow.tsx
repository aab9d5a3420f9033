import { StyleSheet, View } from 'react-native';

import { isolate, isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';
import { formatInt } from '@/ui/looks/glass/figures';
import { Text } from '@/ui/text/Text';

import { Hint } from '../../kit/captions';
import { look } from '../../kit/look';
import { RoundBtn } from '../../kit/RoundBtn';
import type { BonusItem } from '../data/bonusRecords';

interface Props {
  item: BonusItem;
  qty: number;
  isFirst: boolean;
  onChange: (qty: number) => void;
}

export function ItemPickerRow({ item, qty, isFirst, onChange }: Props) {
  const t = useT();
  const { name: latin, arabic_name: arabic, sku_code: sku } = item;
  const name = latin ?? arabic ?? item.id;
  function change(by: 1 | -1): void {
    haptics.play('selection');
    onChange(qty + by);
  }
  return (
    <View style={[styles.row, !isFirst && look.divided]}>
      <View style={styles.words}>
        <Text variant="body" weight="semibold" numberOfLines={2} style={look.ink}>
          {isolateText(name)}
        </Text>
        <Hint text={joined(arabic && isolateText(arabic), sku && isolate(sku))} />
      </View>
      <RoundBtn
        icon="remove"
        tone="gray"
        label={t('bonusApp.fewer', { name })}
        disabled={qty === 0}
        onPress={() => change(-1)}
      />
      <Text variant="bodyLarge" weight="bold" style={[look.ink, styles.qty]}>
        {formatInt(qty)}
      </Text>
      <RoundBtn icon="add" label={t('bonusApp.more', { name })} onPress={() => change(1)} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 10 },
  words: { flex: 1, alignItems: 'flex-start', minWidth: 0 },
  qty: { minWidth: 30, textAlign: 'center' },
});
