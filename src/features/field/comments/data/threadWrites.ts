import type { Mark } from '../../reading/calls';
import type { VisitThread } from './visitThread';

// What is sent about a visit, and how long it may be.

export const VISIT_COMMENT_MAX = 2000;
export const MARK_NOTE_MAX = 1000;
export interface QueuedComment {
  readonly key: string;
  readonly body: string;
}

export interface MarkChoice {
  readonly mark: Mark | null;
  readonly note: string;
  readonly remindOn: string | null;
}

export function canSend(text: string): boolean {
  const { length } = text.trim();
  return length > 0 && length <= VISIT_COMMENT_MAX;
}

const visitOf = ({ source, visit_id, rep, date }: VisitThread) => ({
  source,
  visit_id,
  employee_id: rep?.employee_id ?? '',
  date,
});

/** Without its client UUID, which is made from it. */
export const commentBody = (thread: VisitThread, text: string) => ({ ...visitOf(thread), body: text.trim() });

export const markBody = (thread: VisitThread, { mark, note, remindOn }: MarkChoice) => ({
  ...visitOf(thread),
  mark,
  note: note.trim() || null,
  remind_on: remindOn,
});
