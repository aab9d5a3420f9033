/*
 * Holds the two pages of targets that are only read: a representative's own and a team leader's.
 * Each reads its data through useSalesData, turns it into items with a view model, adds the links
 * for outside invoices and hands the result to SalesPage. Both use the month's summary: for the
 * representative it adds the expected pace, for the leader it is the main source.
 */
import { useMemo } from 'react';

import { grants, useBootstrapBody } from '@/core/feature/useBootstrapBody';
import { salesPaths } from '@/features/sales/apiPaths';
import { SalesPage } from '@/features/sales/SalesPage';
import { SummarySchema } from '@/features/sales/summary';
import { type SalesBase, useSalesBase } from '@/features/sales/useSalesBase';
import { useSalesData } from '@/features/sales/useSalesRead';

import { TargetsSchema } from '../../data/targetSchemas';
import { myTargetsVM } from '../model/myTargetsVM';
import { outsideInvoiceLinks } from '../model/outsideInvoiceLinks';
import { teamLeaderTargetItems } from '../model/teamLeaderTargetItems';

/** The channel's month, for what should be reached by today. */
const monthPath = ({ served, current }: SalesBase) =>
  served['sales.vendaro'] ? salesPaths.summary({ period: current, status: 'sale' }) : null;

export function MyTargets() {
  const base = useSalesBase();
  const { ctx, served, links, current } = base;
  // This read drives the page's state, since it is the one passed to SalesPage.
  const read = useSalesData(served['targets.view'] ? salesPaths.targets({ period: current }) : null, TargetsSchema);
  // An extra: until it arrives, or where the channel is not served, expected is null and the card
  // shows no pace.
  const { data: summary } = useSalesData(monthPath(base), SummarySchema, { optional: true });
  const canCreate = grants(useBootstrapBody(), 'supported_mutations', 'outside_invoice.create');
  const [{ data }, expected, v2] = [read, summary?.expected_pct ?? null, served['targets.v2']];
  const items = useMemo(
    () =>
      data && [
        ...myTargetsVM(ctx, data, { expected, v2 }).items,
        ...outsideInvoiceLinks(ctx, canCreate, links.outsideInvoices),
      ],
    [ctx, data, expected, v2, canCreate, links],
  );
  return <SalesPage base={base} title={ctx.t('sales.my_targets')} read={read} items={items} />;
}

export function TeamLeaderTargets() {
  const base = useSalesBase();
  const { ctx, links, current } = base;
  const read = useSalesData(monthPath(base), SummarySchema);
  const { data } = read;
  const items = useMemo(() => {
    // A summary without a team gives no items.
    if (!data?.team) return null;
    const { expected_pct: expected, period } = data;
    // A summary without a period is taken as the current month. The false passed below keeps the
    // action to add an invoice off the leader's page.
    return [
      ...teamLeaderTargetItems(ctx, data.team, { expected, current, period: period ?? current, links }),
      ...outsideInvoiceLinks(ctx, false, links.outsideInvoices),
    ];
  }, [ctx, data, current, links]);
  return <SalesPage base={base} title={ctx.t('sales.team_targets')} read={read} items={items} />;
}
