import { isolate } from '@/core/format/bidi';
import { num } from '@/core/format/figures';
import { joinNames } from '@/core/format/joined';
import { run } from '@/core/format/names';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { dateShort, when } from '@/core/format/when';
import type { TextKey } from '@/core/lang/i18n';

import type { RequestDetail } from '../desk/requestSchemas';
import { fact, requestHead } from '../desk/requestTexts';
import { detailPill, isDone, onlookerPill } from '../desk/status';
import { editPath, newFromPath } from '../links';
import { detailFiles } from './detailFiles';
import { roundsOf, timeline } from './timeline';

export type ActionKey = 'approve' | 'change' | 'pickDate' | 'cancel';

export interface DetailActions {
  /** The first one is the main one. Each opens a sheet or a page. */
  readonly buttons: readonly ({ readonly label: string } & (
    | { readonly sheet: ActionKey }
    | { readonly target: string }
  ))[];
  readonly note: string | null;
}

function actionsOf(ctx: ViewContext, detail: RequestDetail, mayCreate: boolean): DetailActions | null {
  const { t } = ctx;
  const { id, status, is_ready_post: isReady } = detail.request;
  if (isReady || detail.read_only) return null;
  const { remaining } = roundsOf(detail);
  const cancel = { label: t('design.cancel_request'), sheet: 'cancel' } as const;
  const approval = { label: t('design.approve_design'), sheet: 'approve' } as const;
  const change = { label: t('design.change_left', { n: remaining }), sheet: 'change' } as const;
  const anew = (label: TextKey) => (mayCreate ? [{ label: t(label), target: newFromPath(id) }] : []);
  const offer = (note: TextKey | null, ...buttons: DetailActions['buttons']) =>
    buttons.length > 0 ? { buttons, note: tx(ctx, note) } : null;

  if (status === 'pending_cm') return offer('design.waiting_for_manager_note', cancel);
  if (status === 'needs_new_date')
    return offer('design.new_date_note', { label: t('design.pick_a_new_date'), sheet: 'pickDate' }, cancel);
  if (status === 'submitted')
    return offer(
      'design.you_can_edit_until_tarvo_accepts',
      { label: t('design.edit_request'), target: editPath(id) },
      cancel,
    );
  if (status === 'delivered' && remaining > 0)
    return offer('design.approving_closes_the_request_a_change', approval, change);
  if (status === 'delivered')
    return offer('design.youve_used_both_revision_rounds_for', approval, ...anew('design.new_request'));
  if (status === 'completed' && remaining > 0) return offer('design.finished_change_note', change);
  return status === 'completed' || status === 'closed'
    ? offer(null, ...anew('design.new_request_with_the_same_details'))
    : null;
}

/** The manager's step. */
function cmStepVM(ctx: ViewContext, { request: { cm_step: manager } }: RequestDetail): string[] {
  const { t } = ctx;
  const [name, time] = [run(manager?.approver, ctx.lang), when(ctx, manager?.hold_until)];
  if (manager?.state === 'approved') return name ? [t('design.cm_approved_line', { name })] : [];
  if (manager?.state === 'waiting')
    return [
      name
        ? t(time ? 'design.cm_waiting_line' : 'design.cm_waiting_name', { name, time })
        : t('design.waiting_for_your_manager'),
    ];
  if (manager?.state !== 'rejected') return [];
  const line = name ? t('design.cm_declined_line', { name }) : t('design.declined_by_your_manager');
  return manager.reason ? [line, t('design.cm_reason', { reason: isolate(manager.reason) })] : [line];
}

interface DetailInput {
  readonly detail: RequestDetail;
  readonly until: number | null;
  readonly online: boolean;
  readonly mayCreate: boolean;
  readonly viewerId: string | null;
}

export function detailVM(ctx: ViewContext, { detail, until, online, mayCreate, viewerId }: DetailInput) {
  const { request } = detail;
  const { used, total } = roundsOf(detail);
  const actions = actionsOf(ctx, detail, mayCreate);
  return {
    ...requestHead(ctx, request, viewerId),
    ...detailFiles(ctx, detail, until),
    products: joinNames(
      detail.products.map(({ name }) => run(name, ctx.lang)),
      ctx.lang,
    ),
    pill: (detail.read_only ? onlookerPill : detailPill)(ctx, request.status),
    facts: [
      ...fact(ctx, 'design.requested', dateShort(ctx, request.requested_by_date)),
      ...fact(
        ctx,
        'design.confirmed',
        dateShort(ctx, request.confirmed_by_date) ??
          (isDone(request.status) ? null : ctx.t('design.no_confirmed_date_yet')),
      ),
      ...fact(
        ctx,
        'design.revision_rounds',
        request.is_ready_post ? null : ctx.t('design.rounds_used', { used: num(ctx, used), total: num(ctx, total) }),
      ),
      ...fact(ctx, 'design.request_no', request.request_no && isolate(request.request_no)),
    ],
    description: request.description === request.title ? null : request.description,
    caption: request.ready_post?.caption ?? null,
    cm: cmStepVM(ctx, detail),
    timeline: timeline(ctx, detail),
    actions: online ? actions : null,
    onlineOnly: actions && !online ? ctx.t('design.online_only_reason') : null,
    voiceEditable: !detail.read_only && online && !isDone(request.status),
  };
}

export type RequestDetailVM = ReturnType<typeof detailVM>;
