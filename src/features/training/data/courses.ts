import { z } from 'zod';

import { flag, id, number, record, text, words } from '@/core/feature/members';
import { isRecord } from '@/core/feature/parse';
import { lenient, lenientList, parserOf, parseWith, readBy } from '@/core/feature/schema';
import { pathOf, withQuery } from '@/core/net/paths';

import { dayOfMoment, listAnswer, mapOf, ThemeSchema } from './members';

/** The areas of learning, in the order in which they are offered. */
export const EXPLORE_TAGS = ['onboarding', 'brand', 'selling_skills', 'marketing'] as const;
export type ExploreTag = (typeof EXPLORE_TAGS)[number];
/** What a list of courses can be narrowed to. */
export const COURSE_TAGS: readonly string[] = EXPLORE_TAGS;

export const coursesReadPath = ({ tab, tag }: { readonly tab: string; readonly tag?: string | null }): string =>
  withQuery('/training/courses', { tab, tag });
export const coursePathRead = (courseId: string): string => pathOf('/training/courses', courseId);
export const certificateRead = (certificateId: string): string => pathOf('/training/certificates', certificateId);

const CourseRowSchema = z.object({
  course_id: id,
  title: words,
  /** "in_progress", "passed", or a course that was not begun. */
  status: text,
  due_on: dayOfMoment,
  overdue: flag,
  progress_pct: number,
  est_minutes: number,
  /** Whether the learner has one. */
  certificate: readBy(isRecord),
  note: text,
  cover_icon: text,
  cover_url: text,
  theme: lenient(ThemeSchema),
});
export type CourseRow = z.output<typeof CourseRowSchema>;

/** GET /training/courses */
const CoursesSchema = listAnswer('items', { items: lenientList(CourseRowSchema) });
export const parseCourses = parserOf(CoursesSchema);

const LessonSchema = z.object({
  lesson_id: id,
  /** Stays the same when the lesson is revised, and gets a new `lesson_id`. */
  lesson_key: text,
  title: words,
  /** "done", "updated", "next", "available"; anything else is locked. */
  state: text,
  best_pct: number,
  tries_used: number,
  est_minutes: number,
  points: number,
});
export type UnitLesson = z.output<typeof LessonSchema>;

const UnitSchema = z.object({ unit_key: text, title: words, lessons: lenientList(LessonSchema) });
export type CourseUnit = z.output<typeof UnitSchema>;

const SettingsSchema = z.object({
  cover_url: text,
  theme: lenient(ThemeSchema),
  outcomes: lenientList(words),
  unit_themes: mapOf((theme) => parseWith(ThemeSchema, theme)),
  unit_covers: mapOf((cover) => (typeof cover === 'string' && cover ? cover : null)),
  /** The course ends with a certificate. */
  certificate: flag,
});

/** GET /training/courses/:id */
const CourseSchema = z.object({
  course_id: id,
  title: words,
  description: words,
  status: text,
  progress_pct: number,
  settings: lenient(SettingsSchema).transform((settings) => settings ?? SettingsSchema.parse({})),
  units: lenientList(UnitSchema),
  weakest_lessons: lenientList(z.string()),
  certificate: record({ id }),
});
export type CourseDetail = z.output<typeof CourseSchema>;
export const parseCourse = parserOf(CourseSchema);

/** GET /training/certificates/:id */
const CertificateSchema = z.object({
  /** "issued" once the paper lies among the learner's documents. */
  status: z.string(),
  name: words,
  course_title: words,
  issued_on: dayOfMoment,
  score_pct: number,
  number: text,
  document_id: text,
});
export type CertificateDetail = z.output<typeof CertificateSchema>;
export const parseCertificate = parserOf(CertificateSchema);
