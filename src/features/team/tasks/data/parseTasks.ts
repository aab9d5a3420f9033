/*
 * Describes the reply with the task lists as schemas and turns an unknown body into typed data, or
 * null. The small schemas build up to the whole: people's entries sit in tasks, and tasks sit in
 * the assigned and created lists.
 */
import { z } from 'zod';

import { lenient, lenientList, parseWith } from '@/core/feature/schema';

import { Day, Flag, Id, MaybeText, or, TextOrEmpty } from '../../kit/fields';
import { PersonSchema } from '../../kit/PersonSchema';

/**
 * Accepts 3 as well as '3'. What is not a whole number from zero up, such as -1, 2.5 or 'abc',
 * becomes 0.
 */
const Count = or(z.union([z.number(), z.string().transform(Number)]).pipe(z.int().min(0)), 0);

const EntrySchema = z.object({
  person: PersonSchema,
  status: z.enum(['open', 'done', 'completed']),
  done_at: MaybeText,
  done_note: MaybeText,
  photo_file_id: MaybeText,
  files: lenientList(z.object({ file_id: Id, mime: TextOrEmpty })),
  completed_at: MaybeText,
  reject_note: MaybeText,
  // the server's judgement: the phone's clock may be wrong
  late: Flag,
  overdue: Flag,
  warned: Flag,
});

/**
 * The task's fields sit under `data`, and the transform lifts them out, so the outer id is
 * dropped. A task without a usable end day ends on the day it starts.
 */
const TaskSchema = z
  .object({
    id: z.string().nullish(),
    data: z.object({
      id: Id,
      status: or(z.enum(['open', 'cancelled']), 'open'),
      body: TextOrEmpty,
      starts_on: Day,
      ends_on: lenient(Day),
      created_at: MaybeText,
      month_closed: Flag,
      can_manage: Flag,
      by: lenient(PersonSchema),
      people: lenientList(EntrySchema),
    }),
  })
  .transform(({ data }) => ({ ...data, ends_on: data.ends_on ?? data.starts_on }));

const TasksSchema = z.object({
  can_assign: Flag,
  people: lenientList(PersonSchema),
  assigned: lenientList(TaskSchema),
  created: lenientList(TaskSchema),
  open_count: Count,
  review_count: Count,
});

/** One person's part in a task. */
export type TaskPersonEntry = z.output<typeof EntrySchema>;
/**
 * Taken from the output side, so the type has the flat shape after the transform, with `ends_on`
 * filled in.
 */
export type ManagerTask = z.output<typeof TaskSchema>;
export type TasksData = z.output<typeof TasksSchema>;

export const parseTasks = (body: unknown): TasksData | null => parseWith(TasksSchema, body);
