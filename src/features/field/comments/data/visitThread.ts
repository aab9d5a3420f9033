import { z } from 'zod';

import { flag, id, text } from '@/core/feature/members';
import { dayOf, oneOf, recordOf } from '@/core/feature/parse';
import { lenient, lenientList, parserOf, readBy } from '@/core/feature/schema';

import { MARKS } from '../../reading/calls';

const PersonSchema = z.object({ employee_id: id, name: text, name_ar: text });

const CommentSchema = z.object({
  id,
  body: z.string(),
  at: text,
  /** The viewer has written it. */
  mine: flag,
  /** The representative of the visit has. */
  is_rep: flag,
  author: PersonSchema,
});

const MarkSchema = z.object({ id, mark: readBy((value) => oneOf(value, MARKS)), note: text, remind_on: readBy(dayOf) });

/** What was written under one visit. */
const VisitThreadSchema = z.object({
  thread_id: text,
  source: z.enum(['repzo', 'app']),
  visit_id: id,
  date: z.string().refine((day) => dayOf(day) !== null),
  client_name: text,
  start_at: text,
  rep: lenient(PersonSchema),
  comments: lenientList(CommentSchema),
  can_mark: flag,
  /** The viewer's own: nobody else sees it. */
  my_mark: lenient(MarkSchema),
});

export type VisitThread = z.output<typeof VisitThreadSchema>;
export type ThreadPerson = z.output<typeof PersonSchema>;
export type VisitMark = z.output<typeof MarkSchema>;

export const parseVisitThread = parserOf(VisitThreadSchema);

/** The thread with the mark that the server has just saved. */
export const withMark = (thread: VisitThread, answer: unknown): VisitThread | null =>
  parseVisitThread({ ...thread, my_mark: recordOf(answer)['my_mark'] });
