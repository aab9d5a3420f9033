import { lookUp } from '@/core/feature/lookUp';
import { recordOf } from '@/core/feature/parse';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

/** What each kind of change is called where the app has no text for it. */
export const QUEUE_ITEM_FALLBACK = {
  approval_decide: 'Decision on a request',
  leave_create: 'New leave request',
  leave_cancel: 'Leave request withdrawal',
  leave_photos: 'Activity day photos',
  claim_create: 'New claim',
  claim_cancel: 'Claim withdrawal',
  hr_request_create: 'New HR request',
  hr_request_cancel: 'HR request withdrawal',
  outside_invoice_create: 'New outside-Vendaro invoice',
  outside_invoice_cancel: 'Outside-Vendaro invoice withdrawal',
  team_request_create: 'New request about a team member',
  team_request_cancel: 'Team request withdrawal',
  inbox_mark_read: 'Messages marked as read',
  prefs_update: 'Settings change',
  visit_flag_explain: 'Explanation for a flagged visit',
  visit_flag_review: 'Review of a flagged visit',
  design_request_create: 'New design request',
  design_comment_create: 'Comment on a design request',
  lesson_start: 'Lesson started',
  lesson_answer: 'Lesson answer',
  lesson_finish: 'Lesson finished',
  training_board: 'Team board choice',
  course_assign: 'Course assignment',
  course_unassign: 'Course unassignment',
  course_nudge: 'Course reminder',
  task_create: 'New task',
  task_done: 'Task marked as done',
  task_decide: 'Review of a task',
  task_edit_dates: 'Task dates change',
  task_remove: 'Task cancelled or deleted',
  day_start: 'Start of the day',
  day_end: 'End of the day',
  visit_report: 'Visit report',
  visit_photo: 'Visit photo',
  visit_photo_attach: 'Photo added to a visit',
  voice_note: 'Voice note',
  voice_note_attach: 'Voice note added to a visit',
  voice_note_transcribe: 'Voice note to text',
  visit_notes: 'Visit notes',
  plan_add: 'Visit added to the plan',
  plan_change: 'Planned visit change',
  plan_remove: 'Planned visit removed',
  plan_done: 'Planned visit done',
  file_upload: 'File upload',
  adoption: 'Adoption stage update',
  client_flag: 'Client flag',
  other: 'A change from this phone',
} as const;

/** The one without a name of its own has only a text of its own. */
type Kind = keyof typeof QUEUE_ITEM_FALLBACK | 'visit_cancel';

const BY_MUTATION: Readonly<Record<string, Kind>> = {
  'approval.decide': 'approval_decide',
  'leave.create': 'leave_create',
  'leave.cancel': 'leave_cancel',
  'leave.photos_add': 'leave_photos',
  'reimbursement.create': 'claim_create',
  'reimbursement.cancel': 'claim_cancel',
  'hr_request.create': 'hr_request_create',
  'hr_request.cancel': 'hr_request_cancel',
  'outside_invoice.create': 'outside_invoice_create',
  'outside_invoice.cancel': 'outside_invoice_cancel',
  'team_request.create': 'team_request_create',
  'team_request.cancel': 'team_request_cancel',
  'inbox.mark_read': 'inbox_mark_read',
  'prefs.update': 'prefs_update',
  'visit_flag.explain': 'visit_flag_explain',
  'visit_flag.review': 'visit_flag_review',
  'design_request.create': 'design_request_create',
  'design_comment.create': 'design_comment_create',
  'training.attempt_start': 'lesson_start',
  'training.answer': 'lesson_answer',
  'training.attempt_finish': 'lesson_finish',
  'training.board': 'training_board',
  'training.assign': 'course_assign',
  'training.unassign': 'course_unassign',
  'training.nudge': 'course_nudge',
  'task.create': 'task_create',
  'task.done': 'task_done',
  'task.decide': 'task_decide',
  'task.edit_dates': 'task_edit_dates',
  'task.remove': 'task_remove',
};

const BY_OPERATION: Readonly<Record<string, Kind>> = {
  crm_start_shift: 'day_start',
  crm_end_shift: 'day_end',
  crm_submit_visit_bundle: 'visit_report',
  'crm_submit_visit_bundle visit_photo': 'visit_photo_attach',
  crm_attach_visit_photo: 'visit_photo_attach',
  upload_file: 'file_upload',
  'upload_file visit_photo': 'visit_photo',
  'upload_file visit_audio': 'voice_note',
  attach_audio: 'voice_note_attach',
  transcribe_note: 'voice_note_transcribe',
  planned_visit_upsert: 'plan_add',
  planned_visit_patch: 'plan_change',
  planned_visit_delete: 'plan_remove',
  planned_visit_done_by_client: 'plan_done',
  'bff.file_upload': 'file_upload',
  upsert_adoption: 'adoption',
  flag_client: 'client_flag',
  crm_cancel_visit: 'visit_cancel',
  crm_task_done: 'task_done',
  'rpc crm_save_voice_notes': 'visit_notes',
};

type QueueItem = Pick<OutboxRow, 'operation' | 'entity' | 'payload'>;

function kindOf({ operation, entity, payload }: QueueItem): Kind {
  if (operation === 'bff.mutation') return lookUp(BY_MUTATION, entity) ?? 'other';
  const detail = operation === 'rpc' ? String(recordOf(payload)['rpcName']) : entity;
  return lookUp(BY_OPERATION, `${operation} ${detail}`) ?? lookUp(BY_OPERATION, operation) ?? 'other';
}

/** A text key, and English for a key without a text. */
interface QueueItemLabel {
  readonly key: TextKey;
  readonly fallback: string;
}

export function queueItemLabel(item: QueueItem): QueueItemLabel {
  const kind = kindOf(item);
  return { key: `sync.item_${kind}`, fallback: QUEUE_ITEM_FALLBACK[kind === 'visit_cancel' ? 'other' : kind] };
}

/** What a waiting change is, in the employee's words. */
export function queueItemTitle(ctx: ViewContext, item: QueueItem): string {
  const { key, fallback } = queueItemLabel(item);
  return tx(ctx, key) ?? fallback;
}
