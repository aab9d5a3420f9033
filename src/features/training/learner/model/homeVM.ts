/*
 * Builds the learner's home screen as one flat list of typed rows. The entries at the top depend
 * only on what the employee is served; the rest comes from the home read and is replaced by a
 * skeleton or an error until that is there. Small builders turn each part of the body into texts
 * and targets and return null for what cannot be shown. `bodyItems` then sets the order and adds a
 * heading only where rows are left under it.
 */
import { lookUp } from '@/core/feature/lookUp';
import { weekdayOf, weekdayShort } from '@/core/format/days';
import { counted, num, pct } from '@/core/format/figures';
import { dayParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import { joinA11y } from '@/ui/text/joinA11y';

import { EXPLORE_TAGS } from '../../data/courses';
import type { AssignedCourse, BoardRow, TrainingHome } from '../../data/home';
import type { TrainingServed } from '../../data/served';
import type { Tone } from '../../kit/Glyph';
import { listed, type Section, sectionItems, type StateItem } from '../../kit/section';
import type { TrainingIconName } from '../../kit/TrainingIcon';
import {
  AREA_KEYS,
  BADGE_CODES,
  type BadgeCode,
  badgeName,
  fillOf,
  fromLabel,
  levelLabel,
  minutes,
  noteText,
  runOf,
  text,
  today,
  xp,
} from '../../kit/words';
import { coursePath, coursesPath, lessonPath, overviewPath, TEAM_PATH } from '../../links';
import { byUrgency } from './urgency';

/**
 * Courses are offered to everyone who gets this list; the team and overview entries appear only
 * with their flag in `served`.
 */
function entriesVM({ t }: ViewContext, served: TrainingServed) {
  const entry = (key: string, title: string, icon: TrainingIconName, tone: Tone, target: string) => ({
    key,
    title,
    icon,
    tone,
    target,
  });
  return [
    entry('courses', t('training.courses'), 'book', 'red', coursesPath()),
    ...(served.team ? [entry('team', t('training.team_learning'), 'users', 'trust', TEAM_PATH)] : []),
    ...(served.overview ? [entry('overview', t('training.across_tarvo'), 'chart', 'plum', overviewPath())] : []),
  ];
}
export type Entry = ReturnType<typeof entriesVM>[number];

function statsVM(ctx: ViewContext, { streak, points, level }: TrainingHome) {
  // The counted phrase is set into the longer sentence for screen readers; without it there is no
  // sentence either.
  const week = xp(ctx, points.this_week);
  return {
    streak: num(ctx, streak.current),
    streakA11y: counted(ctx, 'training.streak_a11y', streak.current),
    xp: num(ctx, points.this_week),
    xpA11y: week && ctx.t('training.xp_week_a11y', { xp: week }),
    level: levelLabel(ctx, level?.n),
  };
}
export type Stats = ReturnType<typeof statsVM>;

/** Where the learner stopped. */
function continueVM(ctx: ViewContext, { continue: lesson, assigned }: TrainingHome) {
  const title = text(ctx, lesson?.title);
  // The title is the one thing the card cannot do without; when it or the lesson is missing,
  // `bodyItems` leaves the card out.
  if (!lesson || !title) return null;
  const course = text(ctx, lesson.course_title);
  const [unit, place, time] = [num(ctx, lesson.unit_no), num(ctx, lesson.lesson_no), minutes(ctx, lesson.est_minutes)];
  // The full sentence needs all four parts. If one is missing, the card shows the course title
  // alone, or nothing when that is empty too.
  const isWhole = course && unit && place && time;
  // Here the course name stands inside a sentence and so goes through `runOf`, while the title
  // shown on its own uses `text`.
  const words = { course: runOf(ctx, lesson.course_title), unit, lesson: place, minutes: time };
  // The lesson carries no progress of its own, so the bar is taken from the assigned course with
  // the same id. For a course that is not assigned, `fill` is null.
  return {
    kicker: ctx.t('training.continue_kicker'),
    title,
    meta: isWhole ? ctx.t('training.continue_meta', words) : course || null,
    fill: fillOf(assigned.find((row) => row.course_id === lesson.course_id)?.progress_pct),
    cta: ctx.t('training.continue'),
    target: lessonPath(lesson.lesson_id, lesson.course_id),
  };
}
export type Continue = NonNullable<ReturnType<typeof continueVM>>;

type DayState = 'done' | 'today' | 'idle';

function weekVM(ctx: ViewContext, home: TrainingHome) {
  const { week_days: days, weekly_goal: goal, this_week: points } = home.points;
  // The day named in the answer comes first; the day worked out from the context's clock only
  // stands in for it.
  const now = home.today ?? today(ctx);
  // A goal of zero counts as none, which also keeps the division below from dividing by zero. With
  // a goal of 40, 30 points fill 0.75 of the bar, and 50 points stop at 1.
  const hasGoal = goal !== null && goal > 0;
  const keepGoing = home.streak.today_done ? null : ctx.t('training.keep_it_going');
  return {
    title: ctx.t('training.this_week'),
    goal: hasGoal ? ctx.t('training.xp_goal', { xp: num(ctx, points), goal: num(ctx, goal) }) : null,
    fill: hasGoal ? fillOf((points / goal) * 100) : null,
    days: days.flatMap(({ date, done }) => {
      // Only the date part is kept, as it is compared with `now` and serves as key. A date that
      // cannot be read is skipped before a weekday is asked for.
      const key = date.slice(0, 10);
      if (!dayParts(key)) return [];
      const idle: DayState = key === now ? 'today' : 'idle';
      // Done outranks today: once something was done today, the day shows as done and no longer as
      // today.
      return [{ key, label: weekdayShort(ctx.t, weekdayOf(key)), state: done ? ('done' as const) : idle }];
    }),
    line: home.streak.current === 0 ? ctx.t('training.start_streak') : keepGoing,
  };
}
export type Week = ReturnType<typeof weekVM>;

function assignedMeta(ctx: ViewContext, { assigned_by: by, due_on: due, overdue }: AssignedCourse): string | null {
  const [from, date] = [fromLabel(ctx, by), dayMonth(ctx, due)];
  // With only one of the two known, that one stands alone, and with neither the result is null.
  // The sentences that join them, past or coming, need both.
  if (!from || !date) return from ?? (date && ctx.t('training.due', { date }));
  return ctx.t(overdue ? 'training.from_was_due' : 'training.from_due', { from, date });
}

function assignedVM(ctx: ViewContext, row: AssignedCourse) {
  const title = text(ctx, row.title);
  if (!title) return null;
  const [meta, note, progress] = [assignedMeta(ctx, row), noteText(ctx, row.note), pct(ctx, row.progress_pct)];
  // An overdue course shows that instead of its progress. Without a worded percentage, `pill` is
  // falsy and is turned into null below.
  const pill = row.overdue
    ? ({ tone: 'red', label: ctx.t('training.overdue') } as const)
    : progress && ({ tone: 'blue', label: progress } as const);
  return {
    key: row.course_id,
    title,
    meta,
    note,
    pill: pill || null,
    overdue: row.overdue,
    target: coursePath(row.course_id),
    a11y: joinA11y(title, meta, note, pill && pill.label),
  };
}
export type AssignedRow = NonNullable<ReturnType<typeof assignedVM>>;

/**
 * Looked up by tag in `areasVM`, so a tag added to `EXPLORE_TAGS` needs a look here to compile.
 */
const AREA_LOOK = {
  onboarding: { icon: 'star', tone: 'red' },
  brand: { icon: 'box', tone: 'trust' },
  selling_skills: { icon: 'chat', tone: 'amber' },
  marketing: { icon: 'spark', tone: 'plum' },
} as const;

/**
 * The order is that of `EXPLORE_TAGS`, not of the answer. An area that is absent or has a count of
 * zero is not shown, and a served tag outside the list is ignored.
 */
const areasVM = ({ t }: ViewContext, { explore }: TrainingHome) =>
  EXPLORE_TAGS.filter((tag) => explore.some((area) => area.tag === tag && area.count > 0)).map((tag) => ({
    key: tag,
    title: t(AREA_KEYS[tag].title),
    meta: t(AREA_KEYS[tag].meta),
    icon: AREA_LOOK[tag].icon,
    tone: AREA_LOOK[tag].tone,
    target: coursesPath({ tab: 'explore', tag }),
  }));
export type Area = ReturnType<typeof areasVM>[number];

/**
 * The learner's own row reads as you and so does not need a first name. Any row that lacks a name,
 * a rank or points is dropped rather than drawn with a gap.
 */
function boardRowVM(ctx: ViewContext, row: BoardRow) {
  const name = row.is_me ? ctx.t('training.you') : runOf(ctx, row.first_name);
  const [rank, points] = [num(ctx, row.rank), num(ctx, row.points)];
  if (!name || !rank || !points) return null;
  return {
    key: row.employee_id,
    rank,
    initials: row.initials ?? '',
    name,
    points,
    me: row.is_me,
    a11y: ctx.t('training.rank_a11y', { rank, name, xp: xp(ctx, row.points) }),
  };
}
export type BoardLine = NonNullable<ReturnType<typeof boardRowVM>>;

/**
 * `satisfies` demands a look for each badge code and still keeps the exact icon and tone names in
 * the type.
 */
const BADGE_LOOK = {
  streak_7: { icon: 'flame', tone: 'amber' },
  flawless: { icon: 'check', tone: 'green' },
  first_certificate: { icon: 'trophy', tone: 'amber' },
  objection_pro: { icon: 'stethoscope', tone: 'trust' },
  course_5: { icon: 'award', tone: 'trust' },
} as const satisfies Record<BadgeCode, object>;

/** All that can be earned, but the last one only once it is. */
function badgesVM(ctx: ViewContext, { badges }: TrainingHome) {
  const has = (code: BadgeCode) => badges.some((badge) => badge.code === code);
  // `course_5` stays hidden until it is earned; the others are listed either way and differ in
  // `earned`. The look is merged into the fresh object, so `BADGE_LOOK` itself is not changed.
  return BADGE_CODES.filter((code) => code !== 'course_5' || has(code)).map((code) =>
    Object.assign({ code, name: badgeName(ctx, code) ?? '', earned: has(code) }, lookUp(BADGE_LOOK, code)),
  );
}
export type Badge = ReturnType<typeof badgesVM>[number];

interface Link {
  readonly label: string;
  readonly target: string;
}

/**
 * `type` tells which fields a row has. The keys share one list, so rows that repeat carry a
 * prefix, `a:` or `b:`, to keep a course id from clashing with an employee id or a fixed key.
 */
export type HomeItem =
  | { readonly type: 'entries'; readonly key: string; readonly entries: readonly Entry[] }
  | { readonly type: 'stats'; readonly key: string; readonly vm: Stats }
  | { readonly type: 'continue'; readonly key: string; readonly vm: Continue }
  | { readonly type: 'week'; readonly key: string; readonly vm: Week }
  | { readonly type: 'section'; readonly key: string; readonly title: string; readonly link: Link | null }
  | {
      readonly type: 'assigned';
      readonly key: string;
      readonly vm: AssignedRow;
      readonly first: boolean;
      readonly last: boolean;
    }
  | { readonly type: 'areas'; readonly key: string; readonly areas: readonly Area[] }
  | {
      readonly type: 'board';
      readonly key: string;
      readonly vm: BoardLine;
      readonly first: boolean;
      readonly last: boolean;
    }
  | { readonly type: 'note'; readonly key: string; readonly text: string }
  | { readonly type: 'badges'; readonly key: string; readonly badges: readonly Badge[] };

function bodyItems(ctx: ViewContext, home: TrainingHome): HomeItem[] {
  const { t } = ctx;
  const link = { label: t('training.courses'), target: coursesPath() };
  const section = (key: string, title: string, to: Link | null = null): HomeItem => ({
    type: 'section',
    key,
    title,
    link: to,
  });
  // The parts are built before the list, because a heading depends on the rows that survive: if no
  // assigned course has a title, the heading goes too.
  const next = continueVM(ctx, home);
  const assigned = byUrgency(home.assigned).flatMap((row) => assignedVM(ctx, row) ?? []);
  const areas = areasVM(ctx, home);
  const board = (home.team_board?.rows ?? []).flatMap((row) => boardRowVM(ctx, row) ?? []);
  // The link to all courses stands on one heading at most: on the assigned courses when there are
  // some, else on the areas. If both are empty, only the entry at the top leads there.
  return [
    { type: 'stats', key: 'stats', vm: statsVM(ctx, home) },
    ...(next ? [{ type: 'continue', key: 'continue', vm: next } as const] : []),
    { type: 'week', key: 'week', vm: weekVM(ctx, home) },
    ...(assigned.length > 0
      ? [
          section('assigned', t('training.assigned_to_you'), link),
          ...listed(
            assigned,
            (vm, first, last) => ({ type: 'assigned', key: `a:${vm.key}`, vm, first, last }) as const,
          ),
        ]
      : []),
    ...(areas.length > 0
      ? [
          section('explore', t('training.explore'), assigned.length > 0 ? null : link),
          { type: 'areas', key: 'areas', areas } as const,
        ]
      : []),
    ...(board.length > 0
      ? [
          section('board', t('training.team_week')),
          ...listed(board, (vm, first, last) => ({ type: 'board', key: `b:${vm.key}`, vm, first, last }) as const),
          { type: 'note', key: 'board_note', text: t('training.board_note') } as const,
        ]
      : []),
    section('badges_title', t('training.your_badges')),
    { type: 'badges', key: 'badges', badges: badgesVM(ctx, home) },
  ];
}

/**
 * The entries do not wait for the read, so the ways to the other screens work while home is
 * loading or has failed.
 */
export const homeItems = (
  ctx: ViewContext,
  { served, home }: { readonly served: TrainingServed; readonly home: Section<TrainingHome> },
): readonly (HomeItem | StateItem)[] => [
  { type: 'entries', key: 'entries', entries: entriesVM(ctx, served) },
  ...sectionItems<TrainingHome, HomeItem>(home, 3, (body) => bodyItems(ctx, body)),
];
