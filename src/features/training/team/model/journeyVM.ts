/*
 * Builds the list for one person's learning journey: head, figures, warning, weak topics, tried
 * lessons, courses and the reminder, in that order. journeyItems hands the section to
 * sectionItems, whose callback turns the loaded journey into entries, and the smaller functions
 * each make one part or leave it out when its data is missing. Nothing is stored here: the
 * progress of the reminder comes in as an argument and is merged with what the journey itself
 * says.
 */
import { counted, num, pct } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import type { PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';

import type { SendOutcome } from '../../data/send';
import type { Journey, JourneyCourse, TriedLesson } from '../../data/team';
import { listed, type Section, sectionItems } from '../../kit/section';
import { minutes, runOf, text } from '../../kit/words';
import { joined, kpi, kpisItem, personName, rowsOr, scoreVM, weakItems } from './figures';
import type { RowVM, TeamItem, TeamItems } from './teamItem';

/** What became of the reminder on this screen. */
export type NudgeState = 'idle' | 'sending' | 'sent' | 'failed';
/** One that waits on the phone goes out by itself. */
export const nudgeLocalOf = ({ kind }: SendOutcome): NudgeState => (kind === 'failed' ? 'failed' : 'sent');

function headItem(ctx: ViewContext, { employee }: Journey): TeamItem {
  const [role, team] = [runOf(ctx, employee.job_title), runOf(ctx, employee.team)];
  // The combined phrase needs both texts. Otherwise the line is the job title alone, or null.
  const sub = role && team ? ctx.t('training.role_team', { role, team }) : text(ctx, employee.job_title) || null;
  return { type: 'person_head', key: 'head', ...personName(ctx, employee), sub };
}

/** That somebody has stopped learning while a course is due; whether that is so, the server says. */
function stoppedWarning(ctx: ViewContext, journey: Journey): string | null {
  const { stopped, next_due: next, days_since_learning: idle } = journey;
  // The sentence names the next due course, so the flag alone is not enough.
  if (!stopped || !next) return null;
  const texts = {
    days: counted(ctx, 'training.n_days', idle),
    course: runOf(ctx, next.title),
    date: dayMonth(ctx, next.due_on),
    done: num(ctx, next.lessons_done),
    total: num(ctx, next.lessons_total),
  };
  // The sentence has a place for all five texts. If one of them is missing, say the due date, the
  // whole warning is left out so that no gap is shown.
  return Object.values(texts).every(Boolean) ? ctx.t('training.stopped_warning', texts) : null;
}

function lessonRow(ctx: ViewContext, lesson: TriedLesson): RowVM {
  const [title, score] = [text(ctx, lesson.title), scoreVM(ctx, lesson.best_pct)];
  // Zero tries and an unknown number both give no text.
  const tries = lesson.tries_used ? counted(ctx, 'training.n_tries', lesson.tries_used) : null;
  const time = minutes(ctx, lesson.time_min);
  // With both texts they go into one phrase; with one, that one stands alone; with neither, meta
  // is null.
  const meta = tries && time ? ctx.t('training.tries_minutes', { tries, minutes: time }) : (tries ?? time);
  // The key joins course and lesson, so the same lesson key under two courses still gives two
  // different rows.
  return {
    key: `${lesson.course_id}:${lesson.lesson_key}`,
    title,
    meta,
    tile: 'trust',
    icon: 'doc',
    pills: [],
    score,
    target: null,
    a11y: joinA11y(title, score?.text, meta),
  };
}

/** The lessons that the person has tried, under their courses. */
function lessonItems(ctx: ViewContext, { lessons, courses, next_due: next }: Journey): TeamItem[] {
  // A best score of 0 counts as tried, because the test is against null. Without a score, at least
  // one attempt is needed, and unknown attempts count as none.
  const tried = lessons.filter(({ best_pct: best, attempts }) => best !== null || (attempts ?? 0) > 0);
  // A Set keeps the order of insertion, so the courses come in the order of their first tried
  // lesson.
  const courseIds = [...new Set(tried.map(({ course_id: id }) => id))];
  return courseIds.flatMap((id) => {
    const own = tried.filter((lesson) => lesson.course_id === id);
    // The next due course is searched last, as a fallback for a title that the course list lacks.
    // An entry whose title gives no text is passed over, so a later one with the same id can still
    // supply it.
    const course = [...courses, ...(next ? [next] : [])].find(
      (each) => each.course_id === id && runOf(ctx, each.title),
    );
    // With no title found the section stays, with a null title, and TeamCell draws plain space for
    // it; the lessons are not lost.
    const title = course ? ctx.t('training.course_lessons', { course: runOf(ctx, course.title) }) : null;
    const rows: TeamItem[] = listed(own, (lesson, first, last) => {
      const vm = lessonRow(ctx, lesson);
      return { type: 'row', key: `l:${vm.key}`, vm, first, last };
    });
    // Added after the rows are built, so that the heading does not count as the first row of the
    // run.
    rows.unshift({ type: 'section', key: `lessons:${id}`, title });
    return rows;
  });
}

/**
 * Statuses that count as finished. A completion date is enough too, whatever the status says.
 */
const FINISHED: ReadonlySet<string | null> = new Set(['passed', 'done', 'completed']);

function courseRow(ctx: ViewContext, course: JourneyCourse): RowVM {
  const { t } = ctx;
  const { status, overdue } = course;
  const isFinished = FINISHED.has(status) || course.completed_on !== null;
  const title = text(ctx, course.title);
  const pills: PillRecord[] = [];
  let meta: string | null;
  // A finished course ignores its overdue flag: it shows the completion date and score, and
  // neither a due date nor a red pill.
  if (isFinished) {
    const date = dayMonth(ctx, course.completed_on);
    meta = joined(date && t('training.done_on', { date }), pct(ctx, course.course_score_pct));
    if (course.certificate) pills.push({ tone: 'green', label: t('training.certificate'), icon: 'check' });
  } else {
    // An overdue course drops its due date from the line, as the red pill below tells it instead.
    const date = overdue ? null : dayMonth(ctx, course.due_on);
    // Only these two statuses are turned into a text key. Any other status leaves the state out of
    // the line.
    const state = status === 'not_started' || status === 'in_progress' ? t(`training.${status}`) : null;
    meta = joined(state, date && t('training.due', { date }));
    if (overdue) pills.push({ tone: 'red', label: t('training.overdue') });
  }
  // Finished is tested before overdue, in step with the pills above.
  const [tile, icon] = isFinished
    ? (['green', 'check'] as const)
    : overdue
      ? (['red', 'alert'] as const)
      : (['trust', 'doc'] as const);
  const a11y = joinA11y(title, meta, ...pills.map(({ label }) => label));
  return { key: course.course_id, title, meta, tile, icon, pills, score: null, target: null, a11y };
}

function nudgeItem(ctx: ViewContext, journey: Journey, local: NudgeState): TeamItem[] {
  // A journey without nudge data leaves both flags undefined, which reads as not sent and not
  // allowed.
  const { sent_today: isSent, can_send: maySend } = journey.nudge ?? {};
  // Comes before the permission check: after a successful send the confirmation shows even if the
  // journey has not been loaded anew, or no longer allows sending.
  if (isSent || local === 'sent')
    return [{ type: 'nudge', key: 'nudge', state: 'sent', label: ctx.t('training.nudge_sent'), error: null }];
  if (!maySend) return [];
  // A failed send goes back to 'can' together with an error, so the button is there for another
  // try.
  const state = local === 'sending' ? 'sending' : 'can';
  const error = local === 'failed' ? ctx.t('today.action_couldnt_be_sent') : null;
  return [{ type: 'nudge', key: 'nudge', state, label: ctx.t('training.nudge'), error }];
}

/**
 * mayNudge comes from the caller and can_send from the journey. The button needs both; without
 * mayNudge not even the confirmation is shown.
 */
interface Shown {
  readonly journey: Section<Journey>;
  readonly mayNudge: boolean;
  readonly nudge: NudgeState;
}

export const journeyItems = (ctx: ViewContext, { journey, mayNudge, nudge }: Shown): TeamItems =>
  sectionItems<Journey, TeamItem>(journey, 3, (body) => {
    const { t } = ctx;
    const [score, warning] = [scoreVM(ctx, body.avg_score_pct), stoppedWarning(ctx, body)];
    // Rows of courses get the prefix 'c:' and rows of lessons 'l:', which keeps the keys of the
    // two runs apart within the one list.
    const courses = listed(body.courses, (course, first, last): TeamItem => {
      const vm = courseRow(ctx, course);
      return { type: 'row', key: `c:${vm.key}`, vm, first, last };
    });
    // The order here is the order on the screen. The heading of the courses is always part of a
    // loaded journey, and rowsOr puts an empty entry under it when there are no courses.
    return [
      headItem(ctx, body),
      ...kpisItem(
        ...kpi('avg', t('training.avg_score'), score?.text ?? null, score?.tone === 'low'),
        ...kpi('time', t('training.time_this_month'), minutes(ctx, body.time_this_month_min)),
        ...kpi('streak', t('training.day_streak'), num(ctx, body.streak)),
      ),
      ...(warning ? [{ type: 'warn', key: 'warn', text: warning } as const] : []),
      ...weakItems(ctx, 'training.weak_topics', body.weak_topics),
      ...lessonItems(ctx, body),
      { type: 'section', key: 'courses', title: t('training.courses') },
      ...rowsOr(courses, 'courses', t('inbox.nothing_here_yet')),
      ...(mayNudge ? nudgeItem(ctx, body, nudge) : []),
    ];
  });
