/*
 * Shows the history of targets for one person or one brand. The right to edit targets decides
 * whether a path is built at all, and a viewer without that right is sent to the targets page
 * instead.
 */
import { useMemo } from 'react';

import { originHref } from '@/core/nav/originTab';
import { salesPaths } from '@/features/sales/apiPaths';
import { type HistorySubject, TARGETS_PATH } from '@/features/sales/links';
import { SalesPage } from '@/features/sales/SalesPage';
import { useSalesBase } from '@/features/sales/useSalesBase';
import { useSalesData } from '@/features/sales/useSalesRead';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';

import { HistorySchema } from '../../data/targetSchemas';
import { historyVM } from '../model/historyVM';

/** The last changes of one person's targets, or of a brand's. */
export function HistoryScreen({ by: { employee_id, brand_id } }: { by: HistorySubject }) {
  const base = useSalesBase();
  const { ctx, served, viewer } = base;
  const mayRead = served['targets.edit'];
  // Without the right or a subject the path is null, so no history is asked for.
  const path = mayRead && (employee_id ?? brand_id) ? salesPaths.history({ employee_id, brand_id }) : null;
  const read = useSalesData(path, HistorySchema);
  const { data } = read;
  const vm = useMemo(() => data && historyVM(ctx, data.items, viewer.employeeId), [ctx, data, viewer.employeeId]);
  // This return must come after the hooks above, which React needs to run in the same order on
  // each render.
  if (!mayRead) return <LeaveHome to={originHref(TARGETS_PATH)} />;
  return <SalesPage base={base} title={ctx.t('sales.target_history')} read={read} items={vm?.items} />;
}
