/*
 * Closes an attempt and works out what the learner gained by it. `finishAttempt` compares the
 * learner's activity before and after the finish is stored, and in between lets `certify` record a
 * pass of the whole course if this was the last thing needed. The order of these steps is what
 * makes the new badges and the level come out right.
 */
import type { Json, State } from '../area';
import { samplePdf } from '../core/samplePdf';
import { addDocument } from '../payroll/documents';
import type { Person } from '../people';
import { baghdadDay } from '../sampleTime';
import { type Attempt, attemptsOf, LESSON_POINTS, lessonOf, scoreOf } from './attempts';
import { activityOf, PASS_MARK, passesOf, standingOf } from './standing';

/** A certificate is issued at once, and lies among the learner's documents. */
function certify(state: State, person: Person, attempt: Attempt, at: number): Json | null {
  const { course } = lessonOf(state, attempt.lesson.id);
  // Read after the finish was stored, so this attempt is already part of the standing.
  const { next, score, pass } = standingOf(state, person.id, course);
  // A course is passed once: later attempts get the same certificate back and add no document.
  if (pass) return { passed: true, certificate: pass.certificate && { id: pass.certificate.id } };
  // No pass while a lesson is still open, or while the course score is missing or below the mark.
  if (next || score === null || score < PASS_MARK) return { passed: false, certificate: null };
  const on = baghdadDay(at);
  // Counts the passes of all learners before this one is added, so the first number ends in 1.
  const no = `TR-${person.no}-${passesOf(state).size + 1}`;
  const document = `d-${person.no}-training-${course.id}`;
  const certificate = course.certificate ? { id: `cert-${person.no}-${course.id}`, no, document } : null;
  if (certificate) {
    const lines = ['Certificate of completion', person.name.en, course.title.en, `Score ${Math.round(score)}%`, no];
    const title = { ar: `شهادة: ${course.title.ar}`, en: `Certificate: ${course.title.en}` };
    addDocument(
      state,
      person,
      { id: document, title, category: 'certificate', bytes: samplePdf(lines.join('\n')) },
      at,
    );
  }
  // Also stored for a course without a certificate. `certificateOf` in the learner routes splits
  // this key at the slash.
  passesOf(state).set(`${person.id}/${course.id}`, { on, score, certificate });
  return { passed: true, certificate: certificate && { id: certificate.id } };
}

export function finishAttempt(state: State, person: Person, attempt: Attempt, seconds: number, at: number): Json {
  const { score, correct, questions } = scoreOf(attempt);
  // Leaves before anything is stored, so no points, pass or badges can follow.
  if (attempt.isOutOfTries) return { status: 'out_of_tries', points_awarded: [], correct, questions };
  const before = activityOf(state, person.id);
  // Compared by `key`, so a revised lesson does not earn its points again. It has to run before
  // the finish is set, or the attempt could count as its own predecessor.
  const isFirst = !attemptsOf(state, person.id).some(
    (other) => other.finish && other.lesson.key === attempt.lesson.key,
  );
  const points = isFirst ? LESSON_POINTS : 0;
  // A finish that is sent again keeps the first time, score and points.
  attempt.finish ??= { at, seconds, score, points };
  const course = certify(state, person, attempt, at);
  const after = activityOf(state, person.id);
  const answered = [...attempt.answers.values()].reduce((sum, answer) => sum + answer.points, 0);
  return {
    status: 'finished',
    points_awarded: [{ points: answered }, { points }],
    correct,
    questions,
    streak: { current: after.streak },
    badges_new: after.badges.filter((code) => !before.badges.includes(code)),
    level: { up: after.level > before.level, n: after.level },
    course,
  };
}
