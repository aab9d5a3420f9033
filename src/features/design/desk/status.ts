import { lookUp } from '@/core/feature/lookUp';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { IconName } from '@/ui/icon/glyphs';
import type { PillRecord } from '@/ui/status/Pill';
import type { PillTone, TileTone } from '@/ui/theme/tones';

export const REVISION_ROUNDS = 2;
const DONE_STATUSES: ReadonlySet<string> = new Set(['completed', 'closed', 'posted', 'cancelled', 'cm_rejected']);
export const isDone = (status: string): boolean => DONE_STATUSES.has(status);

export type PillLook = readonly [tone: PillTone, key: TextKey, icon?: IconName];
export const pillOf = (ctx: ViewContext, look: PillLook | undefined): PillRecord | null =>
  look ? { tone: look[0], label: ctx.t(look[1]), icon: look[2] } : null;

const IN_DESIGN: PillLook = ['blue', 'design.in_design'];
const CLOSED: PillLook = ['green', 'design.closed', 'check'];

/** The statuses that read the same to the requester and to the studio. */
const STATUS_PILLS = {
  submitted: ['stone', 'design.waiting_to_be_accepted'],
  accepted: ['blue', 'design.accepted'],
  revision_requested: ['amber', 'design.status_revision_requested'],
  cancelled: ['stone', 'design.status_cancelled'],
  in_design: IN_DESIGN,
  assets_ready: IN_DESIGN,
  scheduled: IN_DESIGN,
  proof_ready: IN_DESIGN,
  sent_to_print: IN_DESIGN,
  closed: CLOSED,
  completed: CLOSED,
  posted: ['green', 'design.posted', 'check'],
} satisfies Record<string, PillLook>;

export function statusPill(ctx: ViewContext, status: string, needsYou: string | null = null): PillRecord | null {
  if (status === 'delivered' || needsYou === 'approve') return pillOf(ctx, ['amber', 'design.needs_your_approval']);
  if (status === 'needs_new_date' || needsYou === 'pick_date') return pillOf(ctx, ['amber', 'design.pick_a_new_date']);
  if (needsYou === 'reply') return pillOf(ctx, ['blue', 'design.new_reply']);
  if (status === 'pending_cm') return pillOf(ctx, ['stone', 'design.waiting_for_your_manager', 'clock']);
  if (status === 'cm_rejected') return pillOf(ctx, ['stone', 'design.declined_by_your_manager']);
  return pillOf(ctx, lookUp(STATUS_PILLS, status));
}

const OF_OTHERS = {
  delivered: ['amber', 'design.waiting_for_cm'],
  needs_new_date: ['amber', 'design.waiting_for_a_new_date'],
  pending_cm: ['stone', 'design.waiting_for_approval', 'clock'],
  cm_rejected: ['stone', 'design.declined'],
} satisfies Record<string, PillLook>;

/** For the studio, and for a manager who reads somebody's request: nothing here waits for "you". */
export const onlookerPill = (ctx: ViewContext, status: string) =>
  pillOf(ctx, lookUp(OF_OTHERS, status) ?? lookUp(STATUS_PILLS, status));

export const detailPill = (ctx: ViewContext, status: string) =>
  status === 'delivered' ? pillOf(ctx, ['amber', 'design.delivered_needs_your_approval']) : statusPill(ctx, status);

export function rowTone(status: string, needsYou: string | null): TileTone {
  if (needsYou === 'approve' || needsYou === 'pick_date' || status === 'delivered' || status === 'needs_new_date')
    return 'amber';
  if (['cancelled', 'cm_rejected', 'submitted', 'pending_cm'].includes(status)) return 'stone';
  return isDone(status) ? 'green' : 'blue';
}
