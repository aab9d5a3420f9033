/*
 * Turns a loaded course into the flat list of typed items that the learner's path is drawn from.
 * `pathItems` gives the course section to `sectionItems` together with a callback, and `bodyItems`
 * builds the rows in that callback from the small view-model functions. Those functions resolve
 * texts, counts and link targets through the view context, so an item carries finished values and
 * a null mostly means that the part is left out. The exported types are derived from what the
 * functions return, so a changed return object also changes what the cells receive.
 */
import { counted, num, pct } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import { joinA11y } from '@/ui/text/joinA11y';

import type { CourseDetail, CourseUnit, UnitLesson } from '../../data/courses';
import type { TrainingHome } from '../../data/home';
import type { Theme } from '../../data/members';
import { type Section, sectionItems, type StateItem } from '../../kit/section';
import { fillOf, fromLabel, minutes, noteText, text, xp } from '../../kit/words';
import { certificatePath, lessonPath } from '../../links';

/** Who gave the course to the learner, from the last answer of the home. */
export function assignmentOf(ctx: ViewContext, home: TrainingHome | null, courseId: string) {
  // The result is null both while there is no home answer and when the course is not among the
  // assigned rows, so callers can't tell the two apart. With duplicates the first row counts.
  const row = home?.assigned.find((each) => each.course_id === courseId);
  return row ? { from: fromLabel(ctx, row.assigned_by), due_on: row.due_on, note: noteText(ctx, row.note) } : null;
}
export type CourseAssignment = ReturnType<typeof assignmentOf>;

const lessonsOf = ({ units }: CourseDetail): readonly UnitLesson[] => units.flatMap(({ lessons }) => lessons);
/**
 * A lesson in state `updated` still counts as done, so the done counts do not fall when that state
 * replaces `done`.
 */
const isDone = ({ state }: UnitLesson): boolean => state === 'done' || state === 'updated';

function headVM(ctx: ViewContext, course: CourseDetail, assignment: CourseAssignment) {
  const lessons = lessonsOf(course);
  const done = lessons.filter(isDone).length;
  // Lessons without an estimate drop out here: times of 5, null and 10 give a total of 15. If no
  // time is known the total is null, not 0.
  const known = lessons.flatMap(({ est_minutes: time }) => time ?? []);
  const total = known.length > 0 ? known.reduce((sum, time) => sum + time, 0) : null;
  // A passed course shows no due date, even when the assignment still has one.
  const date = course.status === 'passed' ? null : dayMonth(ctx, assignment?.due_on);
  // Entries that don't apply stay in as false or null and are removed by the string filter below.
  // A course with a single unit gets no unit chip.
  const chips = [
    course.units.length > 1 && counted(ctx, 'training.n_units', course.units.length),
    lessons.length > 0 && counted(ctx, 'training.n_lessons', lessons.length),
    minutes(ctx, total),
  ];
  // The course's own percentage takes precedence for `fill`. Only when `fillOf` yields nothing is
  // it worked out from the lessons, 3 done of 4 giving 0.75, and without lessons it stays null,
  // which avoids dividing by zero.
  return {
    kicker: assignment?.from ?? null,
    title: text(ctx, course.title),
    fill: fillOf(course.progress_pct) ?? (lessons.length > 0 ? done / lessons.length : null),
    progress:
      lessons.length > 0 ? ctx.t('training.path_progress', { done: num(ctx, done), total: lessons.length }) : null,
    due: date && ctx.t('training.due', { date }),
    note: assignment?.note ?? null,
    cover: course.settings.cover_url,
    chips: chips.filter((chip) => typeof chip === 'string'),
    theme: course.settings.theme,
  };
}
export type Head = ReturnType<typeof headVM>;

function aboutVM(ctx: ViewContext, { description, settings }: CourseDetail) {
  const body = text(ctx, description) || null;
  // Outcomes that resolve to an empty text are dropped before the length is tested, so a list of
  // blanks counts as no list.
  const learn = settings.outcomes.map((outcome) => text(ctx, outcome)).filter(Boolean);
  if (!body && learn.length === 0) return null;
  return {
    title: body && ctx.t('training.about_course'),
    body,
    learnTitle: learn.length > 0 ? ctx.t('training.what_you_learn') : null,
    learn,
    theme: settings.theme,
  };
}
export type About = NonNullable<ReturnType<typeof aboutVM>>;

function unitVM(ctx: ViewContext, { settings }: CourseDetail, unit: CourseUnit, index: number) {
  const label = ctx.t('training.unit_n', { n: num(ctx, index + 1) });
  // A unit without a title of its own moves its numbered label up to the title, and the kicker
  // goes null so that the label isn't shown twice.
  const own = text(ctx, unit.title);
  const [done, total] = [unit.lessons.filter(isDone).length, unit.lessons.length];
  const progress = ctx.t('training.unit_progress', { done: num(ctx, done), total: num(ctx, total) });
  const key = unit.unit_key ?? '';
  // Index 0 becomes "01" and index 11 becomes "12". The meta shows progress once at least one
  // lesson is done, before that the plain lesson count, and nothing for an empty unit, whose fill
  // is set to 0 rather than 0 / 0.
  return {
    number: String(index + 1).padStart(2, '0'),
    kicker: own ? label : null,
    title: own || label,
    meta: total > 0 ? (done > 0 ? progress : counted(ctx, 'training.n_lessons', total)) : null,
    fill: total > 0 ? done / total : 0,
    cover: settings.unit_covers.get(key) ?? null,
    theme: settings.unit_themes.get(key) ?? null,
  };
}
export type Unit = ReturnType<typeof unitVM>;

type Look = 'done' | 'next' | 'available' | 'locked';
/**
 * A state that isn't listed, null included, ends up as `locked` in `lessonNodeVM`, so a new state
 * must be added here before its lessons can be opened.
 */
const LOOKS = new Map<string | null, Look>([
  ['done', 'done'],
  ['updated', 'done'],
  ['next', 'next'],
  ['available', 'available'],
]);
/** The nodes weave towards the end side and back. */
const OFFSETS = [0, 1, 2, 1] as const;

interface NodeOptions {
  /** Counted over all units. */
  readonly index: number;
  /**
   * The lesson is also offered in the replay block above the units.
   */
  readonly weak: boolean;
  /**
   * When false, no lesson gets a target or a start label, whatever its state.
   */
  readonly play: boolean;
  readonly theme: Theme | null;
  readonly finished: PathFacts['finished'];
}

function metaOf(ctx: ViewContext, look: Look, lesson: UnitLesson): string | null {
  if (look === 'locked') return ctx.t('training.locked_after_previous');
  if (look === 'done') {
    // Zero tries are left out just like an unknown count.
    const tries = lesson.tries_used ? counted(ctx, 'training.n_tries', lesson.tries_used) : null;
    return [pct(ctx, lesson.best_pct), tries].filter(Boolean).join(' · ') || null;
  }
  // Points are compared with null, so a lesson worth 0 points still goes through `xp`.
  const [time, points] = [minutes(ctx, lesson.est_minutes), lesson.points === null ? null : xp(ctx, lesson.points)];
  return time && points ? ctx.t('training.lesson_meta_next', { minutes: time, xp: points }) : (time ?? points);
}

/**
 * The look decides most of the rest. `index` picks the sideways offset by its remainder, so places
 * 0 to 5 get 0, 1, 2, 1, 0, 1.
 */
function lessonNodeVM(ctx: ViewContext, course: CourseDetail, lesson: UnitLesson, options: NodeOptions) {
  const { index, weak, play, theme, finished } = options;
  const look = LOOKS.get(lesson.state) ?? 'locked';
  const [title, meta] = [text(ctx, lesson.title), metaOf(ctx, look, lesson)];
  const isFinished = finished.has(lesson.lesson_id);
  const updated = lesson.state === 'updated' ? ctx.t('training.lesson_updated') : null;
  // A result still to come hides the hint that the lesson was updated, as there is room for one
  // hint only.
  const hint = isFinished ? ctx.t('training.lesson_result_due') : updated;
  const target = play && look !== 'locked' ? lessonPath(lesson.lesson_id, course.course_id) : null;
  // A done lesson keeps its target and can be opened again, but it isn't labelled as a start; the
  // same holds while a result is due.
  const cta = target && look !== 'done' && !isFinished ? ctx.t('training.start') : null;
  return {
    key: lesson.lesson_id,
    look,
    title,
    meta,
    hint,
    cta,
    target,
    weak,
    offset: OFFSETS[index % OFFSETS.length] as (typeof OFFSETS)[number],
    theme,
    a11y: joinA11y(title, meta, hint, cta),
  };
}
export type LessonPoint = ReturnType<typeof lessonNodeVM>;

function certNodeVM({ t }: ViewContext, { settings, certificate }: CourseDetail) {
  if (!settings.certificate) return null;
  const [title, meta] = [t('training.certificate'), t('training.saved_to_documents')];
  // Without an issued certificate there is no target, and the node is shown as locked.
  const target = certificate && certificatePath(certificate.id);
  return { title, meta, target, locked: !target, a11y: joinA11y(title, meta) };
}
export type CertPoint = NonNullable<ReturnType<typeof certNodeVM>>;

export type PathItem =
  | { readonly type: 'head'; readonly key: string; readonly vm: Head }
  | { readonly type: 'heading'; readonly key: string; readonly title: string }
  | { readonly type: 'lesson'; readonly key: string; readonly vm: LessonPoint }
  | { readonly type: 'about'; readonly key: string; readonly vm: About }
  | { readonly type: 'unit'; readonly key: string; readonly vm: Unit }
  | { readonly type: 'cert'; readonly key: string; readonly vm: CertPoint };

function bodyItems(
  ctx: ViewContext,
  course: CourseDetail,
  { assignment, play, finished }: Omit<PathFacts, 'course'>,
): PathItem[] {
  const all = lessonsOf(course);
  // The weakest lessons are named by `lesson_key`, and a key that matches no lesson is skipped.
  // The set and the places below hold the lesson objects themselves, so lookups work only with the
  // same references, not with copies.
  const byKey = new Map(all.map((lesson) => [lesson.lesson_key, lesson]));
  // to be played again once everything was played and did not suffice
  const weak = new Set(all.every(isDone) ? course.weakest_lessons.flatMap((key) => byKey.get(key) ?? []) : []);
  const [about, cert] = [aboutVM(ctx, course), certNodeVM(ctx, course)];
  const replay = [...weak].map((lesson): PathItem => {
    const vm = lessonNodeVM(ctx, course, lesson, { index: 0, weak: false, play, theme: null, finished });
    // The same lesson appears again under its unit, so the prefixes `w:` and `l:` keep the two
    // list keys apart.
    return { type: 'lesson', key: `w:${vm.key}`, vm };
  });
  // Places run on across units: after a unit of three lessons the next one starts at 3, and the
  // weave goes on without a jump.
  const places = new Map(all.map((lesson, index) => [lesson, index]));
  const units = course.units.flatMap((unit, at): PathItem[] => {
    const vm = unitVM(ctx, course, unit, at);
    const nodes = unit.lessons.map((lesson): PathItem => {
      const options = { index: places.get(lesson) ?? 0, weak: weak.has(lesson), play, theme: vm.theme, finished };
      const node = lessonNodeVM(ctx, course, lesson, options);
      // it is opened from above, so here it only keeps its place
      const quiet = { meta: null, hint: null, cta: null, target: null, a11y: node.title };
      // `quiet` is spread last so that it overrides the node's own values; reversed, the lesson
      // would be open in both places.
      return { type: 'lesson', key: `l:${node.key}`, vm: weak.has(lesson) ? { ...node, ...quiet } : node };
    });
    return [{ type: 'unit', key: `u:${unit.unit_key ?? at}`, vm }, ...nodes];
  });
  return [
    { type: 'head', key: 'head', vm: headVM(ctx, course, assignment) },
    ...(replay.length > 0
      ? [{ type: 'heading', key: 'replay', title: ctx.t('training.replay_to_pass') } as const, ...replay]
      : []),
    ...(about ? [{ type: 'about', key: 'about', vm: about } as const] : []),
    ...units,
    ...(cert ? [{ type: 'cert', key: 'cert', vm: cert } as const] : []),
  ];
}

interface PathFacts {
  readonly course: Section<CourseDetail>;
  readonly assignment: CourseAssignment;
  readonly play: boolean;
  /** Lessons whose result is still to come. */
  readonly finished: ReadonlySet<unknown>;
}

/**
 * The course is split off because the callback receives its detail as `body`; the other facts pass
 * through unchanged.
 */
export const pathItems = (ctx: ViewContext, { course, ...facts }: PathFacts): readonly (PathItem | StateItem)[] =>
  sectionItems<CourseDetail, PathItem>(course, 3, (body) => bodyItems(ctx, body, facts));
