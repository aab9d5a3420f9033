import type { PushLinks } from '@/core/nav/links';
import { pathOf, withQuery } from '@/core/net/paths';

export const TRAINING_PATH = '/training';
/** Without it the whole area is closed. */
export const LEARN_CAPABILITY = 'training.learn';
export const TEAM_PATH = `${TRAINING_PATH}/team`;
const ASSIGN_PATH = `${TRAINING_PATH}/assign`;

interface CoursesPlace {
  readonly tab?: string | null;
  readonly tag?: string | null;
}

/** The tab "todo" is the usual one, and stays out of the address. */
export const coursesPath = ({ tab, tag }: CoursesPlace = {}): string =>
  withQuery(`${TRAINING_PATH}/courses`, { tab: tab === 'todo' ? null : tab || null, tag: tag || null });
export const coursePath = (courseId: string): string => pathOf(`${TRAINING_PATH}/course`, courseId);
export const lessonPath = (lessonId: string, courseId?: string | null): string =>
  withQuery(pathOf(`${TRAINING_PATH}/lesson`, lessonId), { course_id: courseId || null });
export const certificatePath = (certificateId: string): string => pathOf(`${TRAINING_PATH}/certificate`, certificateId);
/** How one person of the team is learning. */
export const journeyPath = (employeeId: string): string => pathOf(TEAM_PATH, employeeId);
/** The tab "teams" is the usual one. */
export const overviewPath = (tab?: string | null): string =>
  withQuery(`${TRAINING_PATH}/overview`, { tab: tab === 'teams' ? null : tab || null });
export const assignPath = (courseId?: string | null): string => withQuery(ASSIGN_PATH, { course_id: courseId || null });

const COURSE_REF = 'training_course:';

/** Of the reference that notifications and Today carry. */
const courseIdOfRef = (ref: string | null | undefined): string | null =>
  (ref?.startsWith(COURSE_REF) && ref.slice(COURSE_REF.length)) || null;

export function trainingRefPath(ref: string | null | undefined, served: boolean): string | null {
  const courseId = courseIdOfRef(ref);
  if (!served) return null;
  return courseId ? coursePath(courseId) : TRAINING_PATH;
}

export const trainingPushLinks: PushLinks = {
  'training.*': ({ entity_ref: ref }) => trainingRefPath(ref, true),
};
