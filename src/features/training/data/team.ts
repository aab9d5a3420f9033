import { z } from 'zod';

import { flag, id, number, record, text, words } from '@/core/feature/members';
import { isRecord } from '@/core/feature/parse';
import { lenientList, parserOf, readBy } from '@/core/feature/schema';
import { pathOf, withQuery } from '@/core/net/paths';

import { dayOfMoment, listAnswer, PersonSchema } from './members';

interface TeamPlace {
  readonly courseId?: string | null;
  readonly team?: string | null;
}

/** Also the address of the board in the app. */
export const teamReadPath = ({ courseId, team }: TeamPlace = {}): string =>
  withQuery('/training/team', { course_id: courseId || null, team: team || null });
export const journeyRead = (employeeId: string): string => pathOf('/training/team', employeeId);

const TopicSchema = z.object({ tag: id, label: words, correct_pct: number });
export type WeakTopic = z.output<typeof TopicSchema>;

const AssignmentSchema = z.object({
  assignment_id: id,
  course_id: id,
  status: text,
  due_on: dayOfMoment,
  assigned_by_me: flag,
});

const TeamPersonSchema = z.object({
  employee: PersonSchema,
  avg_score_pct: number,
  progress_pct: number,
  streak: number,
  last_active_day: dayOfMoment,
  overdue: number,
  assignments: lenientList(AssignmentSchema),
});
export type TeamPerson = z.output<typeof TeamPersonSchema>;

const TeamCourseSchema = z.object({ course_id: id, title: words, done: number, assigned: number, overdue: number });
export type TeamCourse = z.output<typeof TeamCourseSchema>;

/** GET /training/team */
const TeamSchema = listAnswer('people', {
  /** The parts of the team that the board can be narrowed to. */
  teams: lenientList(z.object({ key: z.string(), name: words })),
  summary: record({ completion_pct: number, avg_score_pct: number, overdue: number }),
  people: lenientList(TeamPersonSchema),
  weak_topics: lenientList(TopicSchema),
  courses: lenientList(TeamCourseSchema),
});
export type TeamBoard = z.output<typeof TeamSchema>;
export const parseTeam = parserOf(TeamSchema);

const TriedLessonSchema = z.object({
  course_id: id,
  lesson_key: id,
  title: words,
  tries_used: number,
  time_min: number,
  best_pct: number,
  attempts: number,
});
export type TriedLesson = z.output<typeof TriedLessonSchema>;

const JourneyCourseSchema = z.object({
  course_id: id,
  title: words,
  status: text,
  completed_on: dayOfMoment,
  course_score_pct: number,
  /** Whether the person has one. */
  certificate: readBy(isRecord),
  due_on: dayOfMoment,
  overdue: flag,
});
export type JourneyCourse = z.output<typeof JourneyCourseSchema>;

/** GET /training/team/:id */
const JourneySchema = z.object({
  employee: z.object({ name: words, first_name: words, job_title: words, team: words }),
  avg_score_pct: number,
  time_this_month_min: number,
  streak: number,
  /** The person has stopped learning while a course is due. */
  stopped: flag,
  days_since_learning: number,
  next_due: record({ course_id: id, title: words, due_on: dayOfMoment, lessons_done: number, lessons_total: number }),
  weak_topics: lenientList(TopicSchema),
  lessons: lenientList(TriedLessonSchema),
  courses: lenientList(JourneyCourseSchema),
  nudge: record({ sent_today: flag, can_send: flag }),
});
export type Journey = z.output<typeof JourneySchema>;
export const parseJourney = parserOf(JourneySchema);
