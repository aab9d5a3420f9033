import type { BilingualName } from '@/core/format/names';
import type { GradientStop } from '@/ui/theme/Gradient';

import type { CourseDetail } from '../data/courses';
import type { Theme } from '../data/members';

/** The colours of a lesson: its unit's, else its course's. */
export function lessonTheme(course: CourseDetail | null, lessonId: string): Theme | null {
  const unit = course?.units.find(({ lessons }) => lessons.some((lesson) => lesson.lesson_id === lessonId));
  return course?.settings.unit_themes.get(unit?.unit_key ?? '') ?? course?.settings.theme ?? null;
}

export interface LessonPosition {
  /** From 1, counted over all units. */
  readonly n: number;
  readonly total: number;
  readonly unit: BilingualName | null;
  /** The lesson after it, also in the next unit. */
  readonly next: string | null;
}

export function lessonPosition(course: CourseDetail | null, lessonId: string): LessonPosition | null {
  const all = course?.units.flatMap(({ title, lessons }) => lessons.map(({ lesson_id: id }) => ({ id, unit: title })));
  const index = all?.findIndex(({ id }) => id === lessonId) ?? -1;
  const place = all?.[index];
  return all && place ? { n: index + 1, total: all.length, unit: place.unit, next: all[index + 1]?.id ?? null } : null;
}

const BLACK = '#000000';

/** Over a cover picture, from its upper edge down, so that white texts can be read on any picture. */
export const themeScrim = (theme: Theme | null): readonly GradientStop[] =>
  theme
    ? [
        { offset: 0, color: theme.deep, opacity: 0.12 },
        { offset: 0.3, color: theme.to, opacity: 0 },
        { offset: 0.66, color: theme.to, opacity: 0.72 },
        { offset: 1, color: theme.deep, opacity: 1 },
      ]
    : [
        { offset: 0, color: BLACK, opacity: 0.04 },
        { offset: 0.35, color: BLACK, opacity: 0.12 },
        { offset: 0.62, color: BLACK, opacity: 0.58 },
        { offset: 1, color: BLACK, opacity: 0.9 },
      ];
