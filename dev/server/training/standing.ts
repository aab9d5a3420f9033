/*
 * Works out progress, activity and weak topics from the recorded attempts each time it is asked.
 * Only passes are kept in a map of their own, which standingOf and activityOf read through passOf.
 * Averages go through mean, where null means that nothing is known yet, and are rounded only when
 * shown. Days are day strings in Baghdad time, so they can be compared and sorted as text.
 */
import { addDays } from '../../../src/core/format/days';
import { perState, type State } from '../area';
import { monthOf } from '../company/calendar';
import { baghdadDay, dayAt } from '../sampleTime';
import { type Attempt, attemptsOf, coursesOf } from './attempts';
import { type Course, lessonsOf } from './course';
import { TOPICS } from './topics';

export const PASS_MARK = 70;

interface Certificate {
  readonly id: string;
  readonly no: string;
  readonly document: string;
}
interface Pass {
  readonly on: string;
  readonly score: number;
  readonly certificate: Certificate | null;
}
/** By "<person>/<course>". */
export const passesOf = perState(() => new Map<string, Pass>());
export const passOf = (state: State, person: string, course: string): Pass | undefined =>
  passesOf(state).get(`${person}/${course}`);

/**
 * Nulls are left out, not counted as 0: 90, null and 70 give 80. With nothing known the result is
 * null, so that no score can be told from a score of 0.
 */
export const mean = (figures: readonly (number | null)[]): number | null => {
  const known = figures.filter((figure) => figure !== null);
  return known.length > 0 ? known.reduce((sum, figure) => sum + figure, 0) / known.length : null;
};
export const rounded = (figure: number | null): number | null => (figure === null ? null : Math.round(figure));

/** How far somebody is with a course. */
export function standingOf(state: State, person: string, course: Course) {
  const attempts = attemptsOf(state, person);
  const lessons = lessonsOf(course).map((lesson) => {
    // Matched by key and not by id, so attempts at an earlier revision of the lesson still count.
    const tried = attempts.filter((attempt) => attempt.lesson.key === lesson.key);
    // Keeps the id of the lesson as it was played beside the result. Comparing it with the present
    // id tells isUpdated that every finished attempt was at another revision.
    const finished = tried.flatMap(({ finish, lesson: { id } }) => (finish ? [{ ...finish, id }] : []));
    return {
      lesson,
      attempts: tried.length,
      best: finished.length > 0 ? Math.max(...finished.map(({ score }) => score)) : null,
      seconds: finished.reduce((sum, { seconds }) => sum + seconds, 0),
      isDone: finished.length > 0,
      isUpdated: finished.length > 0 && finished.every(({ id }) => id !== lesson.id),
    };
  });
  const done = lessons.filter(({ isDone }) => isDone).length;
  const pass = passOf(state, person, course.id);
  const isBegun = lessons.some((lesson) => lesson.attempts > 0);
  // The status follows the recorded pass, not the number of lessons done, so a course with all
  // lessons done stays in_progress until a pass is there. The score averages the best result of
  // finished lessons only; an unfinished one does not pull it down.
  return {
    lessons,
    done,
    total: lessons.length,
    isBegun,
    pass,
    progress: Math.round((done / lessons.length) * 100),
    score: mean(lessons.map(({ best }) => best)),
    /** The first one that can be played and was not. */
    next: lessons.find(({ isDone }) => !isDone)?.lesson ?? null,
    status: pass ? 'passed' : isBegun ? 'in_progress' : 'not_started',
  };
}

/** Points with the moment at which each came. */
const pointsOf = (attempts: readonly Attempt[]) =>
  attempts.flatMap(({ answers, finish }) => [...answers.values(), ...(finish ? [finish] : [])]);

/**
 * Counts only from days whose day before is missing, so each run is measured once, from its start.
 * The 0 covers an empty set, where Math.max alone would give -Infinity.
 */
const longestRun = (days: ReadonlySet<string>): number =>
  Math.max(0, ...[...days].filter((day) => !days.has(addDays(day, -1))).map((day) => runFrom(days, day, 1)));

function runFrom(days: ReadonlySet<string>, start: string, step: 1 | -1): number {
  let length = 0;
  // The start counts too, and a start that is not in the set gives 0.
  for (let day = start; days.has(day); day = addDays(day, step)) length++;
  return length;
}

/**
 * The level is the number of thresholds reached: 340 points pass 0, 100 and 300, so level 3. The
 * leading 0 makes 1 the lowest level.
 */
const LEVELS = [0, 100, 300, 700, 1500];

/** What somebody's learning comes to. */
export function activityOf(state: State, person: string) {
  const attempts = attemptsOf(state, person);
  const today = dayAt(state);
  const points = pointsOf(attempts);
  // A day counts once a question was answered on it, even if the lesson was never finished.
  const days = new Set(attempts.flatMap(({ answers }) => [...answers.values()].map(({ at }) => baghdadDay(at))));
  // Saturday begins the week
  const weekday = new Date(today).getUTCDay();
  // getUTCDay gives 0 for Sunday and 6 for Saturday. On a Wednesday (3 + 1) % 7 goes 4 days back;
  // on a Saturday 7 % 7 is 0 and today itself begins the week.
  const saturday = addDays(today, -((weekday + 1) % 7));
  const total = points.reduce((sum, each) => sum + each.points, 0);
  const seconds = attempts.flatMap(({ finish }) =>
    finish && monthOf(baghdadDay(finish.at)) === monthOf(today) ? finish.seconds : [],
  );
  const passed = coursesOf(state).filter(({ id }) => passOf(state, person, id));
  const badges = {
    streak_7: longestRun(days) >= 7,
    flawless: attempts.some(({ finish }) => finish?.score === 100),
    first_certificate: passed.some(({ certificate }) => certificate),
    objection_pro: passed.some(({ id }) => id === 'objections'),
    course_5: passed.length >= 5,
  };
  // When nothing was done yet today, the streak is counted back from yesterday, so it does not
  // drop to 0 before the day is over.
  return {
    today,
    trainedToday: days.has(today),
    lastDay: [...days].toSorted().at(-1) ?? null,
    streak: runFrom(days, days.has(today) ? today : addDays(today, -1), -1),
    weekPoints: points.reduce((sum, each) => sum + (baghdadDay(each.at) >= saturday ? each.points : 0), 0),
    week: Array.from({ length: 7 }, (_, at) => addDays(saturday, at)).map((date) => ({ date, done: days.has(date) })),
    level: LEVELS.filter((from) => total >= from).length,
    minutesThisMonth: Math.round(seconds.reduce((sum, each) => sum + each, 0) / 60),
    badges: Object.entries(badges).flatMap(([code, has]) => (has ? [code] : [])),
  };
}

/** Per topic, the share of answers that were right; the weakest first. */
export function topicsOf(state: State, people: readonly string[], brand?: string) {
  const counts = new Map<string, { right: number; all: number }>();
  for (const { answers } of people.flatMap((person) => attemptsOf(state, person)))
    for (const { topic, correct } of answers.values()) {
      // An answer whose correct is null was neither right nor wrong and must stay out of both
      // counts. With a brand given, topics of other brands or of none are skipped.
      if (correct === null || (brand && TOPICS.get(topic)?.brand !== brand)) continue;
      const count = counts.get(topic) ?? { right: 0, all: 0 };
      counts.set(topic, { right: count.right + Number(correct), all: count.all + 1 });
    }
  // A topic gets in here only with its first counted answer, so all is at least 1 and the division
  // holds.
  return [...counts]
    .map(([tag, { right, all }]) => ({
      tag,
      label: TOPICS.get(tag)?.label,
      correct_pct: Math.round((right / all) * 100),
      answers: all,
    }))
    .toSorted((a, b) => a.correct_pct - b.correct_pct);
}

const WEAK = 70;
const WEAK_MOST = 3;
/**
 * A share of exactly 70 is not weak. As the list comes sorted, the cut keeps the three lowest.
 */
export const weakTopicsOf = (state: State, people: readonly string[]) =>
  topicsOf(state, people)
    .filter(({ correct_pct: share }) => share < WEAK)
    .slice(0, WEAK_MOST)
    .map(({ tag, label, correct_pct }) => ({ tag, label, correct_pct }));
