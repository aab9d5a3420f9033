import { useNav } from '@/core/feature/useNav';
import { num } from '@/core/format/figures';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';

import { useEasyOrders } from '../../../clientbook/reorderReads';
import { useReorderPackSync } from '../../../clientbook/useReorderPackSync';
import { EASY_ORDERS_PATH } from '../../../links';
import { Banner } from '../Banner';

/** The pharmacies that are due to order again. While it is mounted, the phone can tell when one of them is near. */
export function EasyOrdersStrip({ ctx }: { ctx: ViewContext }) {
  useReorderPackSync();
  const pharmacies = useEasyOrders().data?.pharmacies ?? [];
  const nav = useNav();
  if (pharmacies.length === 0) return null;
  const items = sumOf(pharmacies, ({ due, due_no_stock }) => due + due_no_stock);
  return (
    <Banner
      tone="green"
      icon="cart-outline"
      title={ctx.t('easyOrders.strip', { count: pharmacies.length, n: num(ctx, pharmacies.length) })}
      sub={ctx.t('easyOrders.stripSub', { n: num(ctx, items) })}
      onPress={() => nav.open(EASY_ORDERS_PATH)}
    />
  );
}
