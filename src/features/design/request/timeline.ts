import { baghdadDay } from '@/core/format/days';
import { num } from '@/core/format/figures';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { dateShort, when } from '@/core/format/when';
import type { TextKey } from '@/core/lang/i18n';
import type { TimelineEvent } from '@/ui/list/Timeline';

import type { RequestDetail } from '../desk/requestSchemas';
import { isDone, REVISION_ROUNDS } from '../desk/status';

const IN_WORK: ReadonlySet<string> = new Set([
  'accepted',
  'in_design',
  'assets_ready',
  'revision_requested',
  'scheduled',
  'proof_ready',
  'sent_to_print',
  'delivered',
  'closed',
  'completed',
  'posted',
]);

export const currentVersion = ({ versions }: RequestDetail) =>
  versions.find(({ is_current: isCurrent }) => isCurrent) ?? versions.at(-1);

export function roundsOf({
  request: { revision_rounds_total: total, revision_rounds_left: remaining, ...request },
}: RequestDetail) {
  const used = request.revision_rounds_used ?? 0;
  const all = total ?? (remaining === null ? REVISION_ROUNDS : used + remaining);
  return { used, total: all, remaining: remaining ?? Math.max(0, all - used) };
}

const step = (
  state: TimelineEvent['state'],
  title: string,
  meta: string | null = null,
  reason: string | null = null,
): TimelineEvent => ({ state, title, meta, reason });

function acceptance(ctx: ViewContext, { request }: RequestDetail): TimelineEvent[] {
  const date = dateShort(ctx, request.confirmed_by_date);
  if (!date) return [];
  const [accepted, asked] = [
    dateShort(ctx, baghdadDay(request.confirmed_at)),
    dateShort(ctx, request.requested_by_date),
  ];
  const meta =
    accepted && asked && asked !== date
      ? ctx.t('design.accepted_date_asked', { accepted, asked })
      : when(ctx, request.confirmed_at);
  return [step('done', ctx.t('design.accepted_confirmed_for', { date }), meta, request.accept_note)];
}

function work(ctx: ViewContext, detail: RequestDetail): TimelineEvent[] {
  const { t } = ctx;
  const { status, delivered_at: deliveredAt, updated_at: updated } = detail.request;
  const current = currentVersion(detail);
  const version = num(ctx, current?.version_no);
  const delivered = (state: 'now' | 'done', key: TextKey) =>
    version ? [step(state, t(key, { version }), when(ctx, deliveredAt ?? current?.created_at))] : [];
  if (status === 'delivered')
    return [
      ...delivered('now', 'design.version_delivered_waiting'),
      step('next', t(detail.read_only ? 'design.closed' : 'design.closes_when_you_approve')),
    ];
  if (isDone(status))
    return [
      ...delivered('done', 'design.version_delivered'),
      step(
        'done',
        t(status === 'posted' ? 'design.posted' : 'design.you_approved_it_request_closed'),
        when(ctx, updated),
      ),
    ];
  const { used, total } = roundsOf(detail);
  return [
    ...(used > 0 ? [step('done', t('design.change_round_of', { round: num(ctx, used), total: num(ctx, total) }))] : []),
    step('now', t('design.in_design')),
    step('next', t('design.delivery')),
  ];
}

export function timeline(ctx: ViewContext, detail: RequestDetail): TimelineEvent[] {
  const { t } = ctx;
  const { status, cm_step: manager, created_at: created } = detail.request;
  const own = !detail.read_only;
  const sent = step('done', t(own ? 'design.you_sent_the_request' : 'design.request_was_sent'), when(ctx, created));
  const waits = (title: TextKey, meta?: TextKey | null) => [
    sent,
    step('now', t(title), tx(ctx, meta)),
    step('next', t('design.in_design')),
  ];
  switch (status) {
    case 'submitted':
      return waits('design.waiting_for_tarvo_to_accept', 'design.tarvo_confirms_the_date_when_it');
    case 'pending_cm':
      return waits(own ? 'design.waiting_for_your_manager' : 'design.waiting_for_approval');
    case 'needs_new_date':
      return own ? waits('design.pick_a_new_date', 'design.new_date_note') : waits('design.waiting_for_a_new_date');
    case 'cm_rejected':
      return [
        sent,
        step(
          'declined',
          t(own ? 'design.declined_by_your_manager' : 'design.declined'),
          when(ctx, manager?.decided_at),
          manager?.reason,
        ),
      ];
    default:
      return IN_WORK.has(status) ? [sent, ...acceptance(ctx, detail), ...work(ctx, detail)] : [sent];
  }
}
