/*
 * Shows one month's outside invoices, with chips to move to another month. The chosen period is
 * part of the path, so picking a chip changes what is read. The answer goes through the view
 * model, and `SalesPage` takes both the read's state and the finished items.
 */
import { useMemo, useState } from 'react';

import { salesPaths } from '../../apiPaths';
import { SalesPage } from '../../SalesPage';
import { useSalesBase } from '../../useSalesBase';
import { useSalesData } from '../../useSalesRead';
import { OutsideInvoicesSchema, outsideInvoicesVM } from '../model/outsideInvoicesVM';
import { reportMonths } from '../model/reportsVM';
import { MonthChips } from '../parts/MonthChips';

export function OutsideInvoicesScreen() {
  const base = useSalesBase();
  const { ctx, current } = base;
  const [period, setPeriod] = useState(current);
  const read = useSalesData(salesPaths.outsideInvoices(period), OutsideInvoicesSchema);
  const { data } = read;
  // A missing answer is passed on as it is, so the view model never has to deal with one.
  const list = useMemo(() => data && outsideInvoicesVM(ctx, data), [ctx, data]);
  return (
    <SalesPage base={base} title={ctx.t('sales.hub_outside_invoices')} read={read} items={list} notFound="card">
      <MonthChips ctx={ctx} months={reportMonths(current, 2)} period={period} onPick={setPeriod} />
    </SalesPage>
  );
}
