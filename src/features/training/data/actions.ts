import { cut } from '@/core/format/cut';
import type { TextKey } from '@/core/lang/i18n';
import type { InvalidField } from '@/core/sync/pull/readState';

import { BOARD_TYPE, send, type SendOutcome, type Sent, type TrainingOutbox } from './send';

export const NOTE_MAX = 280;

/** Null when nothing is left of it. */
export const cleanNote = (note: string | null): string | null => cut(note?.trim() ?? '', NOTE_MAX).trim() || null;

interface NewAssignment {
  readonly courseId: string;
  readonly employeeIds: readonly string[];
  /** The last day for it, as 2026-03-05. */
  readonly dueOn: string;
  readonly note: string | null;
}

/** Whether the employee stands on the team's weekly board. */
export async function setBoardVisible(outbox: TrainingOutbox, visible: boolean): Promise<SendOutcome> {
  return (await send(outbox, { type: BOARD_TYPE, payload: { visible } })).outcome;
}

export function assignCourse(
  outbox: TrainingOutbox,
  { courseId, employeeIds, dueOn, note }: NewAssignment,
): Promise<Sent> {
  const text = cleanNote(note);
  const payload = { course_id: courseId, employee_ids: [...employeeIds], due_on: dueOn, ...(text && { note: text }) };
  return send(outbox, { type: 'training.assign', payload });
}

export const unassignCourse = (outbox: TrainingOutbox, assignmentId: string): Promise<Sent> =>
  send(outbox, { type: 'training.unassign', payload: { assignment_id: assignmentId } });

export const nudge = (outbox: TrainingOutbox, employeeId: string): Promise<Sent> =>
  send(outbox, { type: 'training.nudge', payload: { employee_id: employeeId } });

/** What a refused assignment says; null when the server found fault with something else. */
export function managerErrorKey(fields: readonly InvalidField[]): TextKey | null {
  const isForeign = ({ field, code }: InvalidField) =>
    code === 'not_allowed' && (field === 'employee_ids' || field === 'team_key');
  if (fields.some(isForeign)) return 'training.error_not_in_team';
  return fields.some(({ field }) => field === 'due_on') ? 'training.error_due_out_of_range' : null;
}
