/*
 * Records how people play lessons and marks their answers. `startAttempt` adds an attempt to the
 * person's list, `attemptOf` finds it again, and `answerItem` marks one question, counts tries and
 * points and keeps the result for repeats. `scoreOf` sums an attempt up from its answers. Attempts
 * are changed in place, so whoever holds one sees its new answers.
 */
import { isDeepStrictEqual } from 'node:util';

import { type Json, perState, type State } from '../area';
import { refuse, refuseFields } from '../http/refuse';
import type { Person } from '../people';
import { type Course, itemId, type Lesson, lessonsOf } from './course';
import { COURSES } from './sampleCourses';

const RIGHT_POINTS = 10;
export const LESSON_POINTS = 20;

interface Answered {
  readonly at: number;
  readonly topic: string;
  /** Null for a question that the phone could not show. */
  readonly correct: boolean | null;
  readonly points: number;
  /**
   * The answer as it was first sent, kept so that a repeat gets the same one.
   */
  readonly result: Json;
}

/**
 * Holds the lesson as it was at the start, so a later change of the course list does not alter the
 * questions of a running attempt.
 */
export interface Attempt {
  readonly id: string;
  readonly person: string;
  readonly lesson: Lesson;
  readonly answers: Map<string, Answered>;
  isOutOfTries: boolean;
  /** Null until the lesson was played to its end. */
  finish: { readonly at: number; readonly seconds: number; readonly score: number; readonly points: number } | null;
}

/** Everything else in training is counted from these. */
const attemptsByPerson = perState(() => new Map<string, Attempt[]>());
export const attemptsOf = (state: State, person: string): readonly Attempt[] =>
  attemptsByPerson(state).get(person) ?? [];

/**
 * A copy for each state, so adding or replacing a course in one does not touch the shared list.
 */
export const coursesOf = perState((): Course[] => [...COURSES]);
export const courseOf = (state: State, id: unknown): Course | undefined =>
  coursesOf(state).find((course) => course.id === id);

/** Also by the id of an earlier revision, which a phone may have kept. */
export function lessonOf(state: State, id: string): { readonly course: Course; readonly lesson: Lesson } {
  // The key is the part before the first dot: 'cardeva-1.2' and 'cardeva-1' both look for
  // 'cardeva-1'.
  const [key] = id.split('.');
  for (const course of coursesOf(state)) {
    const lesson = lessonsOf(course).find((each) => each.key === key);
    // The content comes from the present course, but the id asked for is kept on the copy.
    if (lesson) return { course, lesson: { ...lesson, id } };
  }
  return refuse(404, 'not_found');
}

export function startAttempt(state: State, person: string, lessonId: string, id: string): Attempt {
  const { lesson } = lessonOf(state, lessonId);
  const attempt: Attempt = { id, person, lesson, answers: new Map(), isOutOfTries: false, finish: null };
  // Puts a new array in place of the old one, with the new attempt last, so a list read earlier
  // does not grow.
  attemptsByPerson(state).set(person, [...attemptsOf(state, person), attempt]);
  return attempt;
}

/**
 * Searches the caller's own attempts, so another person's attempt id ends in 404 like an unknown
 * one.
 */
export const attemptOf = (state: State, { id: person }: Person, id: unknown): Attempt =>
  attemptsOf(state, person).find((attempt) => attempt.id === id) ?? refuse(404, 'not_found');

/** The order of chosen options means nothing. */
const sorted = (answer: Json): Json =>
  Array.isArray(answer['choice']) ? { choice: (answer['choice'] as string[]).toSorted() } : answer;

/**
 * Null means no limit. With 3 tries and one wrong answer 2 are left; a skipped question has
 * `correct` null and costs nothing.
 */
const triesLeft = ({ lesson, answers }: Attempt): number | null =>
  lesson.tries && lesson.tries - [...answers.values()].filter(({ correct }) => correct === false).length;

export function answerItem(state: State, attempt: Attempt, item: unknown, answer: Json, at: number): Json {
  const { lesson, person, answers } = attempt;
  const id = String(item);
  const question = lesson.questions.find((_, index) => itemId(lesson, index) === id);
  if (!question) return refuseFields([{ field: 'item_id', code: 'unknown' }]);
  // Must come before the check for used-up tries, so that an answer sent twice still gets its
  // first result, and before the marking, so that it costs no second try.
  const known = answers.get(id);
  if (known) return { ...known.result, duplicate: true };
  // a phone without a network cannot know that the tries were used up
  if (attempt.isOutOfTries) return { correct: false, points: 0, tries_left: 0, attempt_status: 'out_of_tries' };

  // Choices are compared in sorted order, so ['b', 'a'] matches ['a', 'b']. An answer without a
  // choice list is compared as it stands.
  const correct = answer['skipped'] ? null : isDeepStrictEqual(sorted(answer), sorted(question.right));
  // Looks through all of the person's attempts at this lesson, so playing it again gives no second
  // 10 points for the same question. The present attempt cannot match, as its answer is not stored
  // yet.
  const wasRight = attemptsOf(state, person).some(
    (other) => other.lesson.key === lesson.key && other.answers.get(id)?.correct,
  );
  const points = correct && !wasRight ? RIGHT_POINTS : 0;
  const chosen = Array.isArray(answer['choice']) ? String(answer['choice'][0]) : '';
  const entry = { at, topic: question.topic, correct, points, result: {} };
  // Stored before the tries are counted, because `triesLeft` reads the stored answers. The result
  // needs that count, so it is filled in afterwards on the same object.
  answers.set(id, entry);
  const left = triesLeft(attempt);
  // With 3 tries the third wrong answer gives 0 and closes the attempt. Null, for no limit, is not
  // 0 and keeps it open.
  attempt.isOutOfTries = left === 0;
  entry.result = {
    correct: correct === true,
    points,
    duplicate: false,
    right_answer: correct === false ? question.right : null,
    reason: question.reason,
    feedback: (correct === false && question.replies?.get(chosen)) || null,
    tries_left: left,
    attempt_status: attempt.isOutOfTries ? 'out_of_tries' : 'open',
  };
  return entry.result;
}

/** Of the questions that the phone could show. */
export function scoreOf({ answers, lesson }: Attempt) {
  const all = [...answers.values()];
  const correct = all.filter((answer) => answer.correct).length;
  // Skipped questions leave the count, but unanswered ones stay in. Of five questions with one
  // skipped and three right, the score is 3 / 4, so 75. If all were skipped it is 100, which
  // avoids dividing by 0.
  const questions = lesson.questions.length - all.filter((answer) => answer.correct === null).length;
  return { correct, questions, score: questions > 0 ? (correct / questions) * 100 : 100 };
}
