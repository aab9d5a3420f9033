import { isKeyOf, lookUp } from '@/core/feature/lookUp';
import { oneOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import { errorCode, parseFieldErrors } from '@/core/feature/refusal';
import { toldOf } from '@/core/feature/settle';
import { clock } from '@/core/format/days';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { parseJson } from '@/core/storage/vault';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import type { JsonRecord } from '@/core/sync/record';
import { failureLine } from '@/features/design/failureLine';
import { REQUEST_MUTATION } from '@/features/design/links';
import { overLimitText } from '@/features/requests/claimAmount';
import { EDITABLE_TYPES } from '@/features/requests/links';

import { leaveWords } from './myRequestsVM';
import { bodyOf, entityRefOf } from './screenState';
import type { TodayLinks } from './todayLinks';

interface Action<Name extends string> {
  readonly label: string;
  readonly action: Name;
}

/** A change that came back, as a card says it. */
export interface ProblemCard {
  readonly rowId: string;
  readonly kind: 'failed' | 'conflict';
  readonly title: string | null;
  readonly body: string | null;
  readonly primary: Action<'edit' | 'view' | 'ok'> | null;
  readonly secondary: Action<'discard' | 'view'> | null;
}

interface ProblemLinks {
  /** What the change was about. */
  readonly request: string | null;
  /** Where it can be corrected. */
  readonly editRequest: string | null;
}

/** Where a withdrawal names its request. */
const CANCEL_ID_KEY: Readonly<Record<string, string | undefined>> = {
  'leave.cancel': 'leave_id',
  'reimbursement.cancel': 'reimbursement_id',
  'hr_request.cancel': 'hr_request_id',
  'outside_invoice.cancel': 'outside_invoice_id',
  'team_request.cancel': 'team_request_id',
};

type ProblemRow = Pick<OutboxRow, 'id' | 'entity' | 'status' | 'payload' | 'conflict_json' | 'last_error'>;

export function problemLinks(
  links: Pick<TodayLinks, 'approval' | 'request' | 'editRequest'>,
  row: ProblemRow,
): ProblemLinks {
  const { id, entity, payload } = row;
  const ref = entity === 'approval.decide' ? (entityRefOf(row) ?? textOf(recordOf(payload)['entity_ref'])) : null;
  const cancelled = textOf(bodyOf(row)[lookUp(CANCEL_ID_KEY, entity) ?? '']);
  return {
    request: ref ? links.approval(ref) : cancelled && links.request(cancelled),
    // a designer who filed for somebody has no form of her own to correct it in
    editRequest: bodyOf(row)['acting_for'] ? null : links.editRequest(id, entity),
  };
}

const FAILED_TITLES = [
  ['reimbursement.', 'today.your_claim_couldnt_be_sent'],
  ['design_comment.', 'design.comment_not_sent'],
  ['design_request.', 'design.request_not_sent'],
  ['leave.', 'today.leave_request_couldnt_be_sent'],
  ['hr_request.', 'today.hr_request_couldnt_be_sent'],
  ['outside_invoice.', 'osi.couldnt_be_sent'],
  ['team_request.', 'team_request.couldnt_be_sent'],
  ['news.create', 'news.post_not_sent'],
  ['news.update', 'news.change_not_made'],
  ['news.cancel', 'news.cancel_failed'],
  ['approval.decide', 'today.decision_couldnt_be_sent'],
  ['bonus.decide', 'today.decision_couldnt_be_sent'],
] as const;

const isWithdrawal = (mutationType: string): boolean => isKeyOf(CANCEL_ID_KEY, mutationType);

function failedTitleKey({ entity: mutationType, status }: Pick<ProblemRow, 'entity' | 'status'>): TextKey {
  // in both cases the request itself has arrived
  if (isWithdrawal(mutationType)) return 'today.not_withdrawn';
  if (mutationType === 'leave.photos_add') return 'services.photos_failed';
  if (status === 'expired' && mutationType.endsWith('.decide')) return 'today.action_couldnt_be_sent'; // nobody refused it
  return FAILED_TITLES.find(([start]) => mutationType.startsWith(start))?.[1] ?? 'today.action_couldnt_be_sent';
}

const isClaim = (type: string) => type === 'reimbursement.create' || type === 'reimbursement.update';

function failedCard(ctx: ViewContext, row: ProblemRow, links: ProblemLinks, details: JsonRecord): ProblemCard {
  const { t } = ctx;
  const { id, entity } = row;
  const design =
    entity === REQUEST_MUTATION
      ? failureLine(ctx, parseFieldErrors(details), textOf(bodyOf(row)['requested_by_date']))
      : null;
  const fixKey = entity === 'design_request.create' ? 'design.fix' : 'today.edit_request';
  const editKey = isClaim(entity) ? 'today.edit_claim' : fixKey;
  const view = entity.endsWith('.cancel') && links.request;
  return {
    rowId: id,
    kind: 'failed',
    title: t(failedTitleKey(row)),
    body: isClaim(entity) ? overLimitText(ctx, details) : design,
    primary: links.editRequest
      ? { label: t(editKey), action: 'edit' }
      : view
        ? { label: t('today.view_request'), action: 'view' }
        : null,
    secondary: { label: t(isWithdrawal(entity) ? 'today.give_up_withdrawal' : 'today.discard'), action: 'discard' },
  };
}

/** Older servers send the bare name, newer ones the person. */
const deciderOf = (value: unknown) => wordsOf(recordOf(value)['name'] ?? value);

/** What somebody else has decided. Without a word on it, it was not the same as here: the server would not mind that. */
function decisionOf(row: ProblemRow, { decision, status }: JsonRecord): 'approve' | 'reject' {
  const known = oneOf(decision, ['approve', 'reject']);
  if (known) return known;
  // what still waits after somebody's decision has gone on to the next step
  if (status === 'approved' || textOf(status)?.startsWith('pending')) return 'approve';
  if (status === 'rejected') return 'reject';
  return bodyOf(row)['decision'] === 'approve' ? 'reject' : 'approve';
}

const OVERTAKEN: ReadonlySet<string | null> = new Set(['already_decided', 'conflict']);

function conflictBody({ t, lang }: ViewContext, row: ProblemRow, details: JsonRecord): string | null {
  if (isWithdrawal(row.entity))
    return t(OVERTAKEN.has(errorCode(row.last_error)) ? 'today.not_withdrawn_moved_on' : 'today.not_withdrawn');
  if (row.entity === 'news.update' || row.entity === 'news.cancel') return t('news.changed_meanwhile');
  const name = run(deciderOf(details['decided_by']), lang);
  const time = clock(textOf(details['decided_at']));
  if (!name || !time) return null;
  const key = decisionOf(row, details) === 'approve' ? 'approved' : 'rejected';
  return t(`today.conflict_${key}_before_you`, { name, time });
}

export function problemCardVM(ctx: ViewContext, row: ProblemRow, links: ProblemLinks): ProblemCard {
  const details = recordOf(parseJson(row.conflict_json));
  if (row.status !== 'conflict') return failedCard(ctx, row, links, details);
  const { t } = ctx;
  return {
    rowId: row.id,
    kind: 'conflict',
    title: null,
    body: conflictBody(ctx, row, details),
    primary: { label: t('today.ok'), action: 'ok' },
    secondary: links.request ? { label: t('today.view_request'), action: 'view' } : null,
  };
}

/** Somebody who is asked to throw a request away has to know which one it is. */
function whichLeave(ctx: ViewContext, row: ProblemRow): string | null {
  if (row.entity !== 'leave.create') return null;
  const { type, dates } = leaveWords(ctx, bodyOf(row));
  return [type, dates].filter(Boolean).join(' · ');
}

/** Why nothing came of it, where the card does not know. */
function reasonOf({ t }: ViewContext, { entity, status, last_error }: OutboxRow): string | null {
  if (status === 'expired') return t('today.waited_too_long');
  // withdrawn meanwhile, or with somebody else
  return entity === 'approval.decide' && errorCode(last_error) === 'not_found' ? t('inbox.no_longer_waiting') : null;
}

/** The card as Today shows it: with words whatever the server has said, and with a way to correct one's own request. */
export function shownProblem(ctx: ViewContext, row: OutboxRow, links: ProblemLinks): ProblemCard {
  const hasEarlier = toldOf(row) === 'filed_earlier';
  if (hasEarlier && row.entity !== 'news.create')
    return {
      rowId: row.id,
      kind: 'conflict',
      title: null,
      body: ctx.t(EDITABLE_TYPES.has(row.entity) ? 'services.error_filed_already' : 'sync.filed_earlier'),
      primary: { label: ctx.t('today.ok'), action: 'ok' },
      secondary: null,
    };
  if (hasEarlier)
    return {
      ...problemCardVM(ctx, row, links),
      title: ctx.t('news.change_not_made'),
      body: ctx.t('news.went_out_uncorrected'),
    };
  // the card itself only offers to throw the post away
  if (row.entity === 'news.create')
    return { ...problemCardVM(ctx, row, links), body: ctx.t('news.correct_in_my_posts') };
  // nobody else decides on a request that is not sent yet, so it was refused
  const isRefused = row.status === 'conflict' && (EDITABLE_TYPES.has(row.entity) || row.entity === REQUEST_MUTATION);
  const card = problemCardVM(ctx, isRefused ? { ...row, status: 'failed' } : row, links);
  const body = reasonOf(ctx, row) ?? card.body;
  return { ...card, body: body ?? (card.title ? whichLeave(ctx, row) : ctx.t(failedTitleKey(row))) };
}
