import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { rtlText } from '@/core/format/direction';
import { joined } from '@/core/format/joined';
import type { Translate } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { useSkuHistory } from '../../clientbook/reorderReads';
import { rhythmDays, type SkuRow } from '../../clientbook/reorderRhythm';
import { Hint, Label } from '../../kit/captions';
import { shortDate } from '../../kit/clientWords';
import { look } from '../../kit/look';
import { Waiting } from '../../kit/Notice';
import { Sheet } from '../../kit/Sheet';
import { Tag } from '../../kit/Tag';
import { useLastShown } from '../../kit/useLastShown';

/** How often the client buys it, and when they last did. */
export function rhythmLine(t: Translate, row: SkuRow): string | null {
  const [gap, days] = [rhythmDays(row), row.days_since];
  const last = days === null ? t('reorder.neverBought') : t('reorder.lastAgo', { count: days, n: days });
  return joined(gap ? t('reorder.rhythm', { count: gap, n: gap }) : null, last);
}

interface Props {
  clientId: string;
  /** Null closes the sheet. */
  row: SkuRow | null;
  onClose: () => void;
}

export function SkuSheet({ clientId, row, onClose }: Props) {
  const t = useT();
  const shown = useLastShown(row);
  return (
    <Sheet
      visible={row !== null}
      onClose={onClose}
      title={isolateText(shown?.item ?? '')}
      sub={shown && rhythmLine(t, shown)}
    >
      {shown && <History clientId={clientId} item={shown.key} />}
    </Sheet>
  );
}

function History({ clientId, item }: { clientId: string; item: string }) {
  const t = useT();
  const { data, isLoading } = useSkuHistory(clientId, item);
  if (!data) return isLoading ? <Waiting /> : <Hint text={t('reorder.historyOffline')} />;
  const { timeline, province, stock, stock_known: isKnown } = data;
  const largest = Math.max(1, ...timeline.map(({ pieces }) => pieces));
  return (
    <>
      <Label text={t('reorder.last12')} />
      <Hint text={timeline.length === 0 && t('reorder.neverBought')} />
      {timeline.map(({ date, pieces, depot }, at) => (
        // oxlint-disable-next-line react/no-array-index-key -- a day may have two purchases
        <View key={at} style={look.line}>
          <Text variant="caption" style={[look.soft, styles.day]}>
            {shortDate(t, date)}
          </Text>
          <View style={[look.grow, styles.purchase]}>
            <View style={[styles.bar, { width: `${Math.max(6, (pieces / largest) * 100)}%` }]} />
            <Hint text={depot && isolateText(depot)} />
          </View>
          <View style={styles.pieces}>
            <Label text={String(pieces)} />
          </View>
        </View>
      ))}
      <Label text={province ? t('reorder.stockIn', { place: isolateText(province) }) : t('reorder.stockNow')} />
      <Hint text={!isKnown && t('reorder.noStockFeed')} />
      <Hint tone="amber" text={isKnown && stock.length === 0 && t('reorder.noStockHere')} />
      {(isKnown ? stock : []).map(({ depot }) => (
        <View key={depot} style={look.line}>
          <Text variant="body" numberOfLines={1} style={[look.grow, look.ink, rtlText]}>
            {isolateText(depot)}
          </Text>
          <Tag tone="green" label={t('reorder.inStock')} />
        </View>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  day: { width: 92, fontVariant: ['tabular-nums'] },
  purchase: { alignItems: 'flex-start' },
  bar: { height: 8, borderRadius: 4, backgroundColor: GX.red },
  pieces: { alignItems: 'flex-end', minWidth: 34 },
});
