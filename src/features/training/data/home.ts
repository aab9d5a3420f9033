import { z } from 'zod';

import { flag, id, number, record, text, words } from '@/core/feature/members';
import { lenientList, parserOf } from '@/core/feature/schema';

import { dayOfMoment } from './members';

const AssignedSchema = z.object({
  course_id: id,
  title: words,
  assigned_by: record({ kind: text, name: words }),
  due_on: dayOfMoment,
  overdue: flag,
  progress_pct: number,
  note: text,
});
export type AssignedCourse = z.output<typeof AssignedSchema>;

const BoardRowSchema = z.object({
  employee_id: id,
  first_name: words,
  initials: text,
  rank: number,
  points: number,
  is_me: flag,
});
export type BoardRow = z.output<typeof BoardRowSchema>;

/** GET /training/home */
const HomeSchema = z.object({
  streak: z.object({ current: z.number(), today_done: flag }),
  points: z.object({
    this_week: z.number(),
    weekly_goal: number,
    week_days: lenientList(z.object({ date: z.string(), done: flag })),
  }),
  level: record({ n: z.number() }),
  today: dayOfMoment,
  continue: record({
    course_id: id,
    lesson_id: id,
    title: words,
    course_title: words,
    unit_no: number,
    lesson_no: number,
    est_minutes: number,
  }),
  assigned: lenientList(AssignedSchema),
  explore: lenientList(z.object({ tag: id, count: z.number() })),
  team_board: record({ rows: lenientList(BoardRowSchema) }),
  badges: lenientList(z.object({ code: id })),
  board_visible: flag,
});
export type TrainingHome = z.output<typeof HomeSchema>;
export const parseHome = parserOf(HomeSchema);
