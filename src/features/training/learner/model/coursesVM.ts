/*
 * Builds the list of the courses screen for one tab, and reads the tab and tag from the route.
 * Each course row becomes a line with its texts, pill, tone and target; a row without a title is
 * dropped. The lines are then grouped into cards, with a course that has a picture standing alone.
 * The tabs are put in front of the result whatever state the read is in.
 */
import { isKeyOf } from '@/core/feature/lookUp';
import { pct } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import type { PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';

import { COURSE_TAGS, type CourseRow } from '../../data/courses';
import type { Tone } from '../../kit/Glyph';
import { type Section, sectionItems, type StateItem } from '../../kit/section';
import type { TrainingIconName } from '../../kit/TrainingIcon';
import { AREA_KEYS, fillOf, minutes, noteText, text } from '../../kit/words';
import { coursePath } from '../../links';
import { byUrgency } from './urgency';

const COURSES_TABS = ['todo', 'done', 'explore'] as const;
export type CoursesTab = (typeof COURSES_TABS)[number];
const TAB_KEYS = { todo: 'training.tab_todo', done: 'training.done', explore: 'training.explore' } as const;

/** The route's parameters, made safe. A parameter that is given twice comes as a list. */
export const coursesQuery = (tab: unknown, tag: unknown) => ({
  tab: COURSES_TABS.find((each) => each === tab) ?? 'todo',
  tag: COURSE_TAGS.find((each) => each === tag) ?? null,
});

/**
 * Without a tag that has an area of its own, the general title is used.
 */
export const coursesTitle = ({ t }: ViewContext, tag: string | null): string =>
  t(isKeyOf(AREA_KEYS, tag) ? AREA_KEYS[tag].title : 'training.courses');

const tabsVM = ({ t }: ViewContext, tab: CoursesTab) =>
  COURSES_TABS.map((key) => ({ key, label: t(TAB_KEYS[key]), selected: key === tab }));
export type Tab = ReturnType<typeof tabsVM>[number];

const COVER_ICONS: readonly TrainingIconName[] = [
  'star',
  'play',
  'shield',
  'award',
  'box',
  'chat',
  'spark',
  'stethoscope',
  'users',
  'chart',
  'trophy',
];
/**
 * Only the names listed above are taken from the course; an unknown or missing one becomes a star.
 */
const courseIcon = (icon: string | null): TrainingIconName => COVER_ICONS.find((each) => each === icon) ?? 'star';

/**
 * The first match wins, so an overdue course with a certificate shows only the red pill, and a
 * course in progress that has a certificate shows the green one instead of its percentage. If the
 * percentage cannot be worded, the pill says in progress.
 */
function pillOf(ctx: ViewContext, row: CourseRow): PillRecord | null {
  if (row.overdue) return { tone: 'red', label: ctx.t('training.overdue') };
  if (row.certificate) return { tone: 'green', label: ctx.t('training.certificate') };
  if (row.status !== 'in_progress') return null;
  return { tone: 'blue', label: pct(ctx, row.progress_pct) ?? ctx.t('training.in_progress') };
}

/**
 * Being overdue outranks having passed, as it does in the pill.
 */
function toneOf({ overdue, status }: CourseRow): Tone {
  if (overdue) return 'red';
  return status === 'passed' ? 'green' : 'trust';
}

/**
 * Null means that the row cannot be shown for want of a title; `coursesItems` skips it.
 */
function courseRowVM(ctx: ViewContext, row: CourseRow) {
  const title = text(ctx, row.title);
  if (!title) return null;
  // A passed course has no deadline to meet any more, so its due date is left out.
  const date = row.status === 'passed' ? null : dayMonth(ctx, row.due_on);
  // Missing parts go before the join, so that no separator is left hanging; with neither part,
  // `meta` is null.
  const parts = [minutes(ctx, row.est_minutes), date && ctx.t('training.due', { date })].filter(Boolean);
  const [meta, note, pill] = [parts.join(' · ') || null, noteText(ctx, row.note), pillOf(ctx, row)];
  return {
    key: row.course_id,
    title,
    meta,
    note,
    icon: courseIcon(row.cover_icon),
    tone: toneOf(row),
    pill,
    cover: row.cover_url,
    theme: row.theme,
    fill: row.status === 'in_progress' ? fillOf(row.progress_pct) : null,
    target: coursePath(row.course_id),
    a11y: joinA11y(title, meta, note, pill?.label),
  };
}
export type CourseLine = NonNullable<ReturnType<typeof courseRowVM>>;

export type CoursesItem =
  | { readonly type: 'tabs'; readonly key: string; readonly tabs: readonly Tab[] }
  | {
      readonly type: 'course' | 'cover';
      readonly key: string;
      readonly vm: CourseLine;
      /**
       * `first` and `last` mark the edges of a card, not of the whole list, so several rows may
       * carry them.
       */
      readonly first: boolean;
      readonly last: boolean;
    };

export function coursesItems(
  ctx: ViewContext,
  { tab, list }: { readonly tab: CoursesTab; readonly list: Section<{ readonly items: readonly CourseRow[] }> },
): readonly (CoursesItem | StateItem)[] {
  const { t } = ctx;
  const rows = sectionItems<{ readonly items: readonly CourseRow[] }, CoursesItem>(list, 2, ({ items }) => {
    const lines = (tab === 'todo' ? byUrgency(items) : items).flatMap((row) => courseRowVM(ctx, row) ?? []);
    const [title, body] = [
      t('training.courses_empty'),
      tab === 'explore' ? undefined : t('training.courses_empty_body'),
    ];
    // Counts the lines, not the served items, so a list of nothing but untitled courses also shows
    // the empty state.
    if (lines.length === 0) return [{ type: 'empty', key: 'empty', title, body }];
    // a course with a picture is a card of its own, and ends the one above it
    return lines.map((vm, at) => ({
      type: vm.cover ? 'cover' : 'course',
      key: `c:${vm.key}`,
      vm,
      first: Boolean(vm.cover) || at === 0 || Boolean(lines[at - 1]?.cover),
      last: Boolean(vm.cover) || at === lines.length - 1 || Boolean(lines[at + 1]?.cover),
    }));
  });
  // The tabs stay outside `sectionItems`, so they can still be used while the list is loading or
  // has failed.
  return [{ type: 'tabs', key: 'tabs', tabs: tabsVM(ctx, tab) }, ...rows];
}
