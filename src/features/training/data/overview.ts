import { z } from 'zod';

import { flag, id, number, record, text, words } from '@/core/feature/members';
import { lenientList, parserOf } from '@/core/feature/schema';
import { withQuery } from '@/core/net/paths';

import { dayOfMoment, listAnswer, PersonSchema } from './members';

export const OVERVIEW_TABS = ['teams', 'brands', 'courses'] as const;
export type OverviewTab = (typeof OVERVIEW_TABS)[number];
export const OVERVIEW_PAGE = 20;

export const overviewReadPath = (tab: OverviewTab): string => withQuery('/training/overview', { tab });
export const overviewPagePath = (tab: OverviewTab, cursor: string): string =>
  withQuery(overviewReadPath(tab), { cursor, limit: OVERVIEW_PAGE });

const TeamRowSchema = z.object({
  team_key: id,
  name: words,
  leader: record({ name: words }),
  people: number,
  completion_pct: number,
  avg_score_pct: number,
});
export type TeamRow = z.output<typeof TeamRowSchema>;

const NotStartedSchema = z.object({
  employee: PersonSchema,
  team_key: text,
  course_id: id,
  course_title: words,
  due_on: dayOfMoment,
  overdue: flag,
});
export type NotStarted = z.output<typeof NotStartedSchema>;

/** GET /training/overview?tab=teams */
const OverviewTeamsSchema = listAnswer('teams', {
  totals: record({ completion_pct: number, avg_score_pct: number, not_started: number }),
  teams: lenientList(TeamRowSchema),
  not_started: lenientList(NotStartedSchema),
  next_cursor: text,
  more: number,
  total: number,
});
export type OverviewTeams = z.output<typeof OverviewTeamsSchema>;
export const parseOverviewTeams = parserOf(OverviewTeamsSchema);

const BrandRowSchema = z.object({
  brand_id: id,
  name: words,
  weakest_topic: record({ label: words, correct_pct: number }),
  knowledge_pct: number,
  avg_score_pct: number,
});
export type BrandRow = z.output<typeof BrandRowSchema>;

/** GET /training/overview?tab=brands */
const OverviewBrandsSchema = listAnswer('brands', { brands: lenientList(BrandRowSchema) });
export type OverviewBrands = z.output<typeof OverviewBrandsSchema>;
export const parseOverviewBrands = parserOf(OverviewBrandsSchema);

const OverviewCourseSchema = z.object({
  course_id: id,
  title: words,
  done: number,
  assigned: number,
  overdue: number,
  not_started: number,
  avg_score_pct: number,
});
export type OverviewCourse = z.output<typeof OverviewCourseSchema>;

/** GET /training/overview?tab=courses */
const OverviewCoursesSchema = listAnswer('courses', {
  courses: lenientList(OverviewCourseSchema),
  next_cursor: text,
  total: number,
});
export type OverviewCourses = z.output<typeof OverviewCoursesSchema>;
export const parseOverviewCourses = parserOf(OverviewCoursesSchema);
