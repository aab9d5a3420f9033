/*
 * Lists the purchase orders as cards, narrowed by a brand and by a stage filter. The rows come
 * first from useOrdersRead, and cardsOf joins them with their chain tasks, approvals and papers.
 * Paper counts are fetched afterwards and patched into the same kept read, which redraws the cards
 * through `data`. Brand and filter are local state and only choose among cards already built.
 */
import { useEffect, useMemo, useState } from 'react';

import { useIsLookedAt } from '@/core/feature/useInView';
import { clock } from '@/platform/clock/clock';

import { ORDERS_KEY } from '../data/keptReads';
import { usePoSession } from '../data/session';
import { TabStrip } from '../kit/Chip';
import { PoFrame } from '../kit/PoFrame';
import { QuietLine } from '../kit/Section';
import { usePoCtx } from '../kit/usePoCtx';
import { ALL_BRANDS, brandTabs, groupBy, inBrand } from '../model/brand';
import { matchesOrderFilter, ORDER_FILTERS, type OrderFilter, orderRowVM } from '../model/orderStage';
import { currentStep } from '../model/today';
import { loadOrderPapers, type OrdersData, useOrdersRead } from '../reads/lists';
import { OrderCard, type OrderCardProps } from './list/OrderCard';

/** The papers come after the rows, and are laid only over the rows that they were asked for. */
function usePapers(data: OrdersData | null): void {
  const { memo } = usePoSession();
  const isLookedAt = useIsLookedAt();
  // Null unless the screen is looked at and the papers have not been loaded, with papersAt 0
  // meaning not yet. It is the one switch for the effect below.
  const rows = isLookedAt && data?.papersAt === 0 ? data.rows : null;
  useEffect(() => {
    if (!rows) return;
    // The patch applies only while the kept rows are the very same array, so a list re-read in the
    // meantime discards this answer. Setting papersAt turns the effect off. A failure is swallowed
    // and leaves papersAt at 0, so the next try comes when the screen is looked at again or the
    // rows change.
    loadOrderPapers(rows).then(
      (papers) =>
        memo.patch<OrdersData>(ORDERS_KEY, (now) =>
          now.rows === rows ? { ...now, papers, papersAt: clock.now() } : now,
        ),
      () => undefined,
    );
  }, [memo, rows]);
}

/**
 * Chains and approvals are indexed once by order, so that each row needs a lookup instead of a
 * scan of the full lists.
 */
function cardsOf({ rows, chainTasks, approvals, papers }: OrdersData) {
  const chains = groupBy(chainTasks, ({ po_id }) => po_id);
  // Only pending approvals of the kind 'order' mark a card; a pending one of another kind does
  // not.
  const waiting = new Set(
    approvals.filter(({ kind, status }) => kind === 'order' && status === 'pending').map(({ po_id }) => po_id),
  );
  // Until the papers have arrived an order has no entry, and its missing count is 0, so no badge
  // is shown.
  return rows.map((vm) => {
    const { id } = vm.row;
    return {
      key: id,
      card: {
        vm,
        step: currentStep(chains.get(id) ?? []),
        waitsForApproval: waiting.has(id),
        missingPapers: papers[id]?.missing ?? 0,
      },
    };
  });
}

/**
 * Kept outside the component so that the list gets the same function on each render.
 */
const draw = ({ item }: { item: { card: OrderCardProps } }) => <OrderCard {...item.card} />;

export function OrdersScreen() {
  const { t, lang } = usePoCtx();
  const read = useOrdersRead();
  const { data } = read;
  usePapers(data);
  const [brand, setBrand] = useState(ALL_BRANDS);
  const [filter, setFilter] = useState<OrderFilter>('open');
  // Rebuilt only when the read changes; choosing a brand or filter reuses the same cards.
  const cards = useMemo(() => (data ? cardsOf(data) : []), [data]);
  // Serves both the list and the counts on the tabs. The counts therefore follow the chosen brand:
  // if 4 of 10 orders are of that brand and 3 of those match a filter, its tab says 3.
  const matching = (key: OrderFilter) =>
    cards.filter(({ card: { vm } }) => inBrand(vm.row, brand) && matchesOrderFilter(vm.stage, key));
  const items = matching(filter);
  // Made from all the cards, not the filtered ones, so choosing one brand does not remove the
  // others from the strip.
  const brands = brandTabs(
    cards.map(({ card }) => card.vm.row),
    lang,
    t('po.tab_my_brands'),
    (row) => orderRowVM(row).stage.open,
  );
  const stages = ORDER_FILTERS.map((key) => ({ key, label: t(`po.of_${key}`), count: matching(key).length }));
  const top = cards.length > 0 && (
    <>
      <TabStrip items={brands} value={brand} onChange={setBrand} />
      <TabStrip items={stages} value={filter} onChange={setFilter} />
    </>
  );
  // An empty list has two texts: one for orders that exist but do not match, one for no orders at
  // all. In the second case the strips are hidden too.
  return (
    <PoFrame title={t('po.orders_title')} read={read} tab="orders" top={top} list={{ items, draw }}>
      {items.length === 0 && <QuietLine text={t(cards.length > 0 ? 'po.orders_none_match' : 'po.orders_empty')} />}
    </PoFrame>
  );
}
