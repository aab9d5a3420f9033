import { isolate, isolateText } from '@/core/format/bidi';
import { clock } from '@/core/format/days';
import { initials, pick, run } from '@/core/format/names';
import { daysAgo } from '@/core/format/timeLabel';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { dateTime } from '@/core/format/when';
import type { TextKey } from '@/core/lang/i18n';
import type { ApprovalRow } from '@/features/requests/approvalRows';
import { deciderName } from '@/features/requests/routeTexts';
import { personPhoto, type PersonPhotoRef } from '@/ui/people/photoSources';
import { joinA11y } from '@/ui/text/joinA11y';

import { type DecisionState, reasonFailure, webOnlyFailure } from '../data/decisionState';
import type { InboxBootstrap } from '../data/inboxBootstrap';
import { approverHistory, type HistoryEntry } from './approverHistory';
import { decideOffer, type DecideOffer } from './decideOffer';
import type { Fact } from './fact';
import { itemNoun } from './itemNoun';
import { ownerReviewVM, type OwnerStepVM } from './ownerReviewVM';
import { type RejectChip, rejectChipsFor } from './rejectReasons';
import { facts, type ReviewFile } from './reviewFacts';
import type { Warning } from './vendaroWarning';
import { joinTitle } from './waitingRow';

/** What has become of the approver's decision, or of the request. */
export type Banner =
  | { readonly kind: 'queued' | 'sending' | 'sent' | 'not_waiting'; readonly text: string }
  | { readonly kind: 'conflict' | 'changed'; readonly title: string; readonly body: string | null }
  | { readonly kind: 'failed'; readonly title: string };

/** What the approver can do about it. */
export type Bar =
  | { readonly kind: 'none' }
  | { readonly kind: 'undo'; readonly label: string; readonly footnote: string | null }
  | { readonly kind: 'ok'; readonly label: string; readonly action: 'discard' | 'refresh' | 'back' }
  | {
      readonly kind: 'decide';
      readonly approve: string | null;
      readonly reject: string | null;
      readonly approveA11y: string | null;
      readonly rejectA11y: string | null;
      readonly footnote: string | null;
      /** Why it cannot be approved here. */
      readonly webNote: string | null;
    };

export interface ReapproveVM {
  readonly label: string;
  readonly confirm: string;
  readonly hint: string | null;
  readonly placeholder: string | null;
}

export interface ReviewVM {
  readonly title: string | null;
  readonly banner: Banner | null;
  readonly requester: {
    readonly initials: string;
    readonly name: string;
    readonly meta: string | null;
    readonly person: PersonPhotoRef | null;
  } | null;
  readonly facts: readonly Fact[];
  readonly notes: readonly string[];
  readonly warning: Warning | null;
  readonly files: readonly ReviewFile[];
  readonly fileError: string | null;
  /** In the requester's own words. */
  readonly note: { readonly heading: string; readonly body: string } | null;
  readonly history: readonly HistoryEntry[];
  readonly bar: Bar;
  readonly reject: {
    readonly chips: readonly RejectChip[];
    /** Of the requester, ready to stand in a sentence. */
    readonly name: string;
    readonly error: string | null;
  };
  readonly reopenReject: boolean;
  readonly owner: OwnerStepVM | null;
  readonly reapprove: ReapproveVM | null;
  /** The server has no signature of the owner. */
  readonly signatureMissing: boolean;
}

interface Input {
  /** Null while it is not known. */
  readonly item: ApprovalRow | null;
  readonly state: DecisionState;
  readonly data: InboxBootstrap;
  readonly variant: InboxBootstrap['variant'];
  readonly type: string;
  /** A file did not open. */
  readonly fileError: boolean;
  /** The request has changed since the approver's last decision, which does not count. */
  readonly overtaken?: boolean;
}

type Failed = Extract<DecisionState, { kind: 'failed' }>;

const NO_BAR: Bar = { kind: 'none' };

const TITLES: ReadonlyMap<string, TextKey> = new Map([
  ['leave', 'inbox.leave_request'],
  ['reimbursement', 'inbox.claim'],
  ['design_request', 'inbox.design_request'],
  ['outside_invoice', 'osi.invoice'],
  ['team_request', 'team_request.review_title'],
]);

function titleOf(ctx: ViewContext, type: string, item: ApprovalRow | null): string | null {
  if (type !== 'hr_request') return tx(ctx, TITLES.get(type));
  const kind = item && itemNoun(ctx, item);
  return kind && tx(ctx, 'inbox.kind_request', { kind });
}

const DESCRIBED: ReadonlySet<string> = new Set(['reimbursement', 'design_request', 'outside_invoice', 'team_request']);

function noteOf({ type, detail }: ApprovalRow): string | null {
  if (!detail) return null;
  const { description, reason, body } = detail;
  const text = type === 'leave' ? description?.trim() || reason : DESCRIBED.has(type) ? description : body;
  return text?.trim() || null;
}

const hasFault = ({ fields }: Failed, wanted: string, code?: string): boolean =>
  fields.some((fault) => fault.field === wanted && (code === undefined || fault.code === code));

const isUnsigned = (state: DecisionState): boolean =>
  state.kind === 'failed' && hasFault(state, 'decision', 'signature_not_set');

const WEB_NOTES: ReadonlyMap<string, TextKey> = new Map([
  ['decide_on_web', 'inbox.long_leave_decided_on_web'],
  ['signed_authorisation_required', 'inbox.error_signed_paper_first'],
]);

/** Why the server did not take a decision, and what to do. */
function failedMessage(ctx: ViewContext, state: Failed): string | null {
  if (isUnsigned(state)) return tx(ctx, 'owner.set_signature_first');
  const webNote = WEB_NOTES.get(webOnlyFailure(state) ?? '');
  if (webNote) return tx(ctx, webNote);
  const number = state.fields.find(({ field }) => field === 'document_no');
  if (number) return tx(ctx, number.code === 'document_no_taken' ? 'register.err_taken' : 'register.err_invalid');
  return tx(ctx, hasFault(state, 'reason') ? 'inbox.error_reason' : 'today.decision_couldnt_be_sent');
}

function conflictBanner(ctx: ViewContext, { current }: Extract<DecisionState, { kind: 'already_decided' }>) {
  const name = deciderName(ctx, current);
  const title = name && tx(ctx, 'inbox.name_already_decided_this', { name });
  if (!current || !title) return null;
  const { status, decided_at: at } = current;
  const decision = status === 'approved' || status === 'rejected' ? tx(ctx, `inbox.decision_${status}`) : null;
  const time = daysAgo(ctx.now, at) === 0 ? clock(at) : dateTime(ctx, at);
  const body = decision && time ? tx(ctx, 'inbox.decided_before_yours', { decision, time }) : null;
  return { kind: 'conflict', title, body } as const;
}

function decidedBanner(ctx: ViewContext, item: ApprovalRow | null): Banner | null {
  if (item?.status === 'approved') return textBanner(ctx, 'sent', 'inbox.decision_approved');
  return item?.status === 'rejected' ? changedBanner(ctx, 'inbox.decision_rejected') : null;
}

function textBanner(
  ctx: ViewContext,
  kind: 'queued' | 'sending' | 'sent' | 'not_waiting',
  key: TextKey,
): Banner | null {
  const text = tx(ctx, key);
  return text ? { kind, text } : null;
}

function changedBanner(ctx: ViewContext, key: TextKey, bodyKey?: TextKey): Banner | null {
  const title = tx(ctx, key);
  return title ? { kind: 'changed', title, body: bodyKey ? tx(ctx, bodyKey) : null } : null;
}

function failedBanner(ctx: ViewContext, state: Failed): Banner | null {
  const title = failedMessage(ctx, state);
  return title ? { kind: 'failed', title } : null;
}

/** Whoever was faster may also have decided in the employee's place. */
const isStillTheirs = ({ item, data, variant }: Input) => item !== null && decideOffer(data, item, variant) !== null;

function bannerOf(ctx: ViewContext, input: Input): Banner | null {
  const { state, item, overtaken } = input;
  switch (state.kind) {
    case 'queued':
      if (state.isUnsure) return textBanner(ctx, 'queued', 'sync.unsure_line');
      return textBanner(
        ctx,
        'queued',
        state.decision === 'reject' ? 'inbox.your_rejection_is_saved' : 'inbox.your_approval_is_saved_on_your',
      );
    case 'sending':
      return textBanner(ctx, 'sending', 'inbox.sending');
    case 'sent':
      return decidedBanner(ctx, item) ?? textBanner(ctx, 'sent', 'today.sent');
    case 'already_decided':
      return conflictBanner(ctx, state) ?? textBanner(ctx, 'not_waiting', 'inbox.no_longer_waiting');
    case 'changed':
      return changedBanner(ctx, 'inbox.this_request_changed', 'inbox.changed_body');
    case 'failed':
      return reasonFailure(state) ? null : failedBanner(ctx, state);
    case 'not_waiting':
      return decidedBanner(ctx, item) ?? textBanner(ctx, 'not_waiting', 'inbox.no_longer_waiting');
    case 'none': {
      if (!overtaken) return null;
      const body = isStillTheirs(input) ? 'inbox.decide_again' : 'inbox.no_longer_waiting';
      return changedBanner(ctx, 'inbox.this_request_changed', body);
    }
  }
}

/** The name of the requester tells a screen reader apart what is decided. */
const withName = (label: string | null, name: string) => label && joinA11y(label, name);

function decideBar(
  ctx: ViewContext,
  { approve: mayApprove, reject: mayReject, webOnly }: DecideOffer,
  name: string,
): Bar {
  const approve = mayApprove ? tx(ctx, 'common.approve') : null;
  const reject = mayReject ? tx(ctx, 'common.reject') : null;
  const webNote = tx(ctx, WEB_NOTES.get(webOnly ?? ''));
  if (!approve && !reject && !webNote) return NO_BAR;
  return {
    kind: 'decide',
    approve,
    reject,
    approveA11y: withName(approve, name),
    rejectA11y: withName(reject, name),
    footnote: approve || reject ? tx(ctx, 'inbox.works_offline_your_decision_sends_when') : null,
    webNote,
  };
}

function okBar(ctx: ViewContext, action: 'discard' | 'refresh' | 'back'): Bar {
  const label = tx(ctx, 'inbox.ok');
  return label ? { kind: 'ok', label, action } : NO_BAR;
}

function barOf(ctx: ViewContext, { state, item, data, variant }: Input, name: string): Bar {
  const offer = item && decideOffer(data, item, variant);
  switch (state.kind) {
    case 'queued': {
      const label = state.undo ? tx(ctx, 'inbox.undo') : null;
      return label ? { kind: 'undo', label, footnote: tx(ctx, 'inbox.you_can_undo_until_its_sent') } : NO_BAR;
    }
    case 'already_decided':
      return okBar(ctx, 'discard');
    case 'changed':
      return okBar(ctx, 'refresh');
    case 'not_waiting':
      return okBar(ctx, state.rowId ? 'discard' : 'back');
    case 'failed':
      if (reasonFailure(state)) break;
      // the approval has to be made on the web, but a rejection can be made here
      return webOnlyFailure(state) && offer?.reject
        ? decideBar(ctx, { approve: false, reject: true, webOnly: null }, name)
        : okBar(ctx, 'discard');
    case 'none':
      break;
    default:
      return NO_BAR;
  }
  return offer ? decideBar(ctx, offer, name) : NO_BAR;
}

function reapproveVM(ctx: ViewContext, { item, state }: Input): ReapproveVM | null {
  const isOnItsWay = state.kind === 'queued' || state.kind === 'sending';
  if (item?.status !== 'rejected' || item.actions?.reapprove !== true || isOnItsWay) return null;
  const label = tx(ctx, 'inbox.reapprove');
  const confirm = tx(ctx, 'inbox.reapprove_confirm');
  const hint = tx(ctx, 'inbox.reapprove_hint');
  return label && confirm ? { label, confirm, hint, placeholder: tx(ctx, 'inbox.reapprove_reason') } : null;
}

function requesterOf({ lang }: ViewContext, item: ApprovalRow | null): ReviewVM['requester'] {
  const { name, job_title: job, team, employee_id: id, photo_v: photo } = item?.detail?.requester ?? {};
  const text = pick(name, lang);
  if (!text) return null;
  const meta = joinTitle([run(job, lang), run(team, lang)]) || null;
  return { initials: initials(name, lang), name: text, meta, person: personPhoto(id, photo) };
}

/** Everything that the review of one request shows. */
export function reviewVM(ctx: ViewContext, input: Input): ReviewVM {
  const { item, state, type } = input;
  const requester = requesterOf(ctx, item);
  const name = requester ? isolate(requester.name) : '';
  const known = item && facts(ctx, item);
  const words = item && noteOf(item);
  const heading = words && name ? tx(ctx, 'inbox.name_note', { name }) : null;
  const needsReason = reasonFailure(state);
  const error = needsReason ? tx(ctx, 'inbox.error_reason') : null;
  const isUndecided = state.kind === 'none' || needsReason;
  return {
    title: titleOf(ctx, type, item),
    banner: bannerOf(ctx, input),
    requester,
    facts: known?.facts ?? [],
    notes: known?.notes ?? [],
    warning: known?.warning ?? null,
    files: known?.files ?? [],
    fileError: input.fileError ? tx(ctx, 'inbox.file_open_failed') : null,
    note: words && heading ? { heading, body: isolateText(words) } : null,
    history: item ? approverHistory(ctx, item, { decidedByMe: state.kind !== 'none' && state.kind !== 'failed' }) : [],
    bar: barOf(ctx, input, requester?.name ?? ''),
    reject: { chips: rejectChipsFor(type), name, error },
    reopenReject: error !== null,
    owner: isUndecided ? ownerReviewVM(ctx, item) : null,
    reapprove: reapproveVM(ctx, input),
    signatureMissing: isUnsigned(state),
  };
}
