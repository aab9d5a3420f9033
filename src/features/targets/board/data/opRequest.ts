/*
 * Builds the path and body for one change, for the dry run and the save alike. A copy has its own
 * endpoint; a single person's change and a plan share the bulk one.
 */
import { salesPaths } from '@/features/sales/apiPaths';

import type { TargetsOp } from './draft';

interface Sending {
  readonly dry_run: boolean;
  readonly preview_token?: string;
  readonly client_uuid?: string;
}

/** One request for the whole change, however many people it touches. */
export function opRequest(
  op: TargetsOp,
  brand_id: string,
  period: string,
  { dry_run, preview_token, client_uuid }: Sending,
): { readonly path: string; readonly body: object } {
  // Absent values are left out entirely, so the body carries no empty token or UUID.
  const sending = { dry_run, ...(preview_token && { preview_token }), ...(client_uuid && { client_uuid }) };
  if (op.kind === 'copy') {
    const { from_period, pct_change } = op;
    const all = { scope: 'month', reps: 'team', mode: 'replace' };
    return {
      path: salesPaths.copy,
      body: { from_period, to_period: period, brand_id, ...all, pct_change, ...sending },
    };
  }
  // One person's change is a bulk request with a single id that replaces what was there.
  const [reps, mode] = op.kind === 'rep' ? [[op.employee_id], 'replace'] : [op.reps, op.mode];
  return { path: salesPaths.bulk, body: { brand_id, period, scope: op.scope, reps, mode, skus: op.skus, ...sending } };
}
