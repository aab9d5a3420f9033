import { run } from '@/core/format/names';
import { tx, type ViewContext } from '@/core/format/viewContext';

import type { RouteStep } from './approvalRows';

/** Who decided. The desk of HR has no name of its own. */
export function deciderName(ctx: ViewContext, decided: Pick<RouteStep, 'decided_by'> | null): string | null {
  const by = decided?.decided_by;
  if (!by) return null;
  const { name, employee_id: id } = by;
  return name.en === 'HR' && !name.ar && !id ? tx(ctx, 'common.hr') : run(name, ctx.lang) || null;
}

/** Who is to decide, ready to stand in a sentence. */
export const approverName = ({ lang }: ViewContext, { approver_name: name }: Pick<RouteStep, 'approver_name'>) =>
  run(name, lang) || null;
