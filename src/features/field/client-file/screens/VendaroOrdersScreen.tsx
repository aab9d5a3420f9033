import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { isolateText } from '@/core/format/bidi';
import { monthYear } from '@/core/format/figures';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';

import { ordersByMonth, totalPieces, useVendaroOrders, type VendaroOrder } from '../../clientbook/vendaroOrders';
import { Hint, Label } from '../../kit/captions';
import { clientDisplayName } from '../../kit/clientWords';
import { CrmPage } from '../../kit/CrmPage';
import { failedLine } from '../../kit/failureText';
import { look } from '../../kit/look';
import { Notice, Waiting } from '../../kit/Notice';
import { OrderRow, piecesText } from '../../OrderRow';
import { OrderSheet } from '../../OrderSheet';
import { clientRoute } from './clientRoute';

type Item = { key: string } & (
  | { type: 'month'; month: string; orders: readonly VendaroOrder[] }
  | { type: 'order'; order: VendaroOrder }
);

function itemsOf(all: readonly VendaroOrder[]): Item[] {
  const items: Item[] = [];
  for (const { month, orders } of ordersByMonth(all)) {
    items.push({ key: `${items.length}`, type: 'month', month, orders });
    for (const order of orders) items.push({ key: `${items.length}`, type: 'order', order });
  }
  return items;
}

export const VendaroOrdersScreen = clientRoute(function VendaroOrders({ client }) {
  const ctx = useCtx(useNow());
  const { data, error, isPending, refetch } = useVendaroOrders(client.id);
  const items = useMemo(() => itemsOf(data ?? []), [data]);
  const [open, setOpen] = useState<VendaroOrder | null>(null);
  const draw = useCallback(
    ({ item }: { item: Item }) =>
      item.type === 'order' ? (
        <View style={[look.plate, styles.order]}>
          <OrderRow o={item.order} onPress={() => setOpen(item.order)} />
        </View>
      ) : (
        <View style={[look.line, styles.month]}>
          <Label text={monthYear(ctx, item.month) ?? '—'} />
          <View style={look.grow}>
            <Hint text={ctx.t('vendaroOrders.count', { count: item.orders.length, n: item.orders.length })} />
          </View>
          <Hint text={piecesText(ctx.t, totalPieces(item.orders))} />
        </View>
      ),
    [ctx],
  );
  const failed = failedLine(ctx.t, 'vendaroOrders.failed', error);
  const again = () => void refetch();
  return (
    <CrmPage title={ctx.t('vendaroOrders.title')} sub={isolateText(clientDisplayName(client, ctx.lang))}>
      <LongList
        data={items}
        renderItem={draw}
        refreshControl={<PullToRefresh />}
        ListEmptyComponent={
          isPending ? (
            <Waiting />
          ) : (
            <Notice text={failed ?? ctx.t('vendaroOrders.none')} onRetry={failed ? again : undefined} />
          )
        }
      />
      <OrderSheet o={open} onClose={() => setOpen(null)} />
    </CrmPage>
  );
});

const styles = StyleSheet.create({
  order: { marginBottom: 6, paddingVertical: 6, paddingHorizontal: 12 },
  month: { gap: 8, paddingTop: 12, paddingBottom: 8, paddingHorizontal: 4 },
});
