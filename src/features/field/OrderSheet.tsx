import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useT } from '@/core/lang/useT';
import { Text } from '@/ui/text/Text';

import type { VendaroOrder } from './clientbook/vendaroOrders';
import { Hint, Label } from './kit/captions';
import { shortDate } from './kit/clientWords';
import { StatBig } from './kit/FigureTiles';
import { look } from './kit/look';
import { Sheet } from './kit/Sheet';
import { useLastShown } from './kit/useLastShown';
import { piecesText } from './OrderRow';

/** The lines of one order. Null closes it. */
export function OrderSheet({ o, onClose }: { o: VendaroOrder | null; onClose: () => void }) {
  const t = useT();
  const { date = null, brands = [], lines = [], pieces = 0 } = useLastShown(o) ?? {};
  return (
    <Sheet visible={o !== null} onClose={onClose} title={shortDate(t, date)} sub={joined(...brands.map(isolateText))}>
      <View style={look.plate}>
        {lines.map(({ item, brand, qty }, at) => (
          // oxlint-disable-next-line react/no-array-index-key -- an item may stand in two lines
          <View key={at} style={[look.line, look.row, at > 0 && look.divided]}>
            <View style={look.grow}>
              <Text variant="body" weight="semibold" numberOfLines={2} style={look.ink}>
                {isolateText(item)}
              </Text>
              <Hint text={brand && isolateText(brand)} />
            </View>
            <Label text={piecesText(t, qty)} />
          </View>
        ))}
      </View>
      <View style={[look.line, styles.total]}>
        <Label text={t('vendaroOrders.total', { count: lines.length })} />
        <StatBig>{piecesText(t, pieces)}</StatBig>
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({ total: { justifyContent: 'space-between', paddingHorizontal: 12 } });
