import type { OnlineWrite } from '@/core/feature/onlineWrite';
import type { JsonRecord } from '@/core/feature/parse';
import { demandList } from '@/core/feature/repeat';

import type { Mark } from '../../reading/calls';
import { COMMENTS_PATH, MARKS_PATH } from './threadKey';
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

/** The answer is the thread, and names no comment as the one that was sent. */
const newestOwn = (answer: unknown): JsonRecord | undefined =>
  demandList(answer, 'comments')
    .filter(({ mine }) => mine === true)
    .toSorted((a, b) => Date.parse(String(a['at'])) - Date.parse(String(b['at'])))
    .at(-1);

export const addComment = (thread: VisitThread, text: string) =>
  ({
    method: 'POST',
    path: COMMENTS_PATH,
    body: { ...visitOf(thread), body: text.trim() },
    repeat: {
      about: thread.visit_id,
      key: 'client_uuid',
      says: { body: text.trim() },
      read: async (answer: unknown) => newestOwn(answer),
    },
  }) satisfies OnlineWrite;

export const setMark = (thread: VisitThread, { mark, note, remindOn }: MarkChoice): OnlineWrite => ({
  method: 'PUT',
  path: MARKS_PATH,
  body: { ...visitOf(thread), mark, note: note.trim() || null, remind_on: remindOn },
  repeat: 'harmless',
});
