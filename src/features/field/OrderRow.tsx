import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { Translate } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';
import { formatInt } from '@/ui/looks/glass/figures';

import type { VendaroOrder } from './clientbook/vendaroOrders';
import { shortDate } from './kit/clientWords';
import { IconRow } from './kit/IconRow';

export const piecesText = (t: Translate, count: number): string =>
  t('vendaroOrders.pieces', { count, n: formatInt(count) });

/** An order of the ordering channel, named after its first line. */
export function OrderRow({ o, onPress }: { o: VendaroOrder; onPress: () => void }) {
  const t = useT();
  const more = o.lines.length > 1 ? `  ${t('vendaroOrders.more', { n: o.lines.length - 1 })}` : '';
  function press(): void {
    haptics.play('selection');
    onPress();
  }
  return (
    <IconRow
      icon="cube-outline"
      tone="blue"
      lines={1}
      title={isolateText(o.lines[0]?.item ?? '') + more}
      sub={joined(shortDate(t, o.date), ...o.brands.map(isolateText))}
      figure={piecesText(t, o.pieces)}
      onPress={press}
    />
  );
}
