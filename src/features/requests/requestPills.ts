import { isolate } from '@/core/format/bidi';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { OutboxStatus } from '@/core/sync/policy';
import type { IconName } from '@/ui/icon/glyphs';
import type { PillRecord } from '@/ui/status/Pill';

export type PillSpec = PillRecord;

/** In Arabic a leave and an invoice are approved in another form than a claim. */
const isFeminine = (type: string) => type === 'leave' || type === 'outside_invoice';

function pill(ctx: ViewContext, tone: PillSpec['tone'], key: TextKey, icon?: IconName | 'spinner'): PillSpec | null {
  const label = tx(ctx, key);
  return label ? { tone, label, ...(icon ? { icon } : {}) } : null;
}

/** The step of a route that is to decide next. */
export const openStepOf = (
  route: readonly { readonly step: string; readonly decided_at: string | null }[],
): string | null => route.find(({ decided_at: at }) => !at)?.step ?? null;

/** With whom the request lies. `step` tells apart those who share a status. */
export function managerKey(type: string, step: string | null): TextKey {
  if (type === 'outside_invoice')
    return step === 'country_manager' ? 'osi.with_country_manager' : 'osi.with_supervisor';
  if (type === 'team_request')
    return step === 'owner' ? 'team_request.with_management' : 'team_request.with_country_manager';
  if (step === 'owner') return 'services.with_owner';
  return step === 'approver' ? 'services.awaiting' : 'today.with_your_manager';
}

/** How far the server has come with a request. */
export function serverPill(
  ctx: ViewContext,
  type: string,
  status: string,
  step: string | null = null,
): PillSpec | null {
  switch (status) {
    case 'pending_manager':
      return pill(ctx, 'amber', managerKey(type, step));
    case 'pending_hr':
      return pill(ctx, 'amber', 'services.with_hr');
    case 'approved':
      return pill(ctx, 'green', isFeminine(type) ? 'services.approved' : 'services.approved_2', 'check');
    case 'rejected':
      return pill(ctx, 'red', isFeminine(type) ? 'services.declined' : 'services.declined_2');
    case 'withdrawn':
      return pill(ctx, 'stone', isFeminine(type) ? 'services.withdrawn_f' : 'services.withdrawn_m');
    default:
      return null;
  }
}

/** How far a change has come that the server does not have yet. */
export function localPill(ctx: ViewContext, status: OutboxStatus, isUnsure = false): PillSpec | null {
  switch (status) {
    case 'pending':
      return pill(ctx, 'stone', isUnsure ? 'sync.status_unsure' : 'common.waiting_to_send', 'clock');
    case 'parked':
      return pill(ctx, 'stone', 'common.waiting_to_send', 'clock');
    case 'inflight':
      return pill(ctx, 'blue', 'me.sending', 'spinner');
    case 'failed':
    case 'conflict':
    case 'expired':
      return pill(ctx, 'red', 'services.couldnt_send');
    default:
      return null;
  }
}

export const declinedReason = (ctx: ViewContext, type: string, reason: string): string | null =>
  tx(ctx, isFeminine(type) ? 'services.declined_reason_f' : 'services.declined_reason_m', { reason: isolate(reason) });
