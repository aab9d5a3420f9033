/*
 * Fills a fresh state with assignments and played lessons, so that boards and journeys have
 * something to show. It goes through the same functions that start, answer and finish an attempt,
 * instead of writing results directly. Days are offsets from the state's today, negative for the
 * past, so the picture keeps its shape whenever it is seeded.
 */
import type { State } from '../area';
import { type Person, personOf } from '../people';
import { dayAt, momentAt } from '../sampleTime';
import { assign } from './assignments';
import { answerItem, courseOf, startAttempt } from './attempts';
import { type Course, itemId, lessonsOf } from './course';
import { finishAttempt } from './finishing';

/** Plays a lesson as somebody did, `wrong` of its questions wrongly; `key` names it. */
function play(state: State, person: Person, key: string, day: number, wrong = 0, revision = 'v1'): void {
  const at = momentAt(state, day, '19:10');
  const attempt = startAttempt(state, person.id, `${key}.${revision}`, `play-${person.no}-${key}-${day}`);
  const { lesson } = attempt;
  for (const [index, { right, type }] of lesson.questions.entries()) {
    // Mistakes fall on the last questions: with 3 questions and wrong = 1, only index 2 is missed.
    // A hotspot is skipped either way.
    const isWrong = index >= lesson.questions.length - wrong;
    const answer = type === 'hotspot' ? { skipped: 'unsupported' } : isWrong ? {} : right;
    answerItem(state, attempt, itemId(lesson, index), answer, at + index * 20_000);
  }
  // The time spent is 50 seconds for each planned minute, so a lesson of 5 minutes counts 250,
  // although the clock moves on by only three minutes.
  finishAttempt(state, person, attempt, lesson.minutes * 50, at + 180_000);
}

/** How many lessons of the first course each has played, and with how many mistakes. */
const SAFETY: readonly (readonly [no: number, lessons: number, wrong: number])[] = [
  [1003, 3, 0],
  [1007, 2, 1],
  [1061, 5, 0],
  [1008, 8, 0],
  [1009, 6, 1],
  [1011, 0, 0],
  [1062, 7, 0],
  [1005, 8, 0],
  [1004, 4, 0],
  [1045, 1, 1],
];

export function seedTraining(state: State): void {
  const who = (no: number) => personOf(state, no);
  const course = (id: string) => courseOf(state, id) as Course;
  // The last argument to assign is true only for what was given less than 7 days ago: -5 passes,
  // -16 and -20 do not.
  const give = (
    from: 'manager' | 'hr',
    by: number,
    id: string,
    to: number,
    given: number,
    due: number,
    note?: string,
  ) =>
    assign(
      state,
      {
        course: course(id),
        employee: who(to).id,
        from,
        by: who(by),
        dueOn: dayAt(state, due),
        note: note ?? null,
        at: momentAt(state, given, '10:20'),
      },
      given > -7,
    );

  for (const [no, lessons, wrong] of SAFETY) {
    give('hr', 1030, 'safety', no, -5, 4);
    // Sara and Rusul learn every day; Ali has stopped
    const last = no === 1007 ? -12 : -1;
    // One lesson a day, ending on the last day: 3 lessons up to -1 are played on -3, -2 and -1.
    // Mistakes go to the first, third and so on; a count of 0 leaves the course assigned but
    // unbegun.
    for (const [at, lesson] of lessonsOf(course('safety')).slice(0, lessons).entries())
      play(state, who(no), lesson.key, last - lessons + at + 1, at % 2 === 0 ? wrong : 0);
  }
  for (const no of [1003, 1007, 1061, 1008])
    give('manager', 1002, 'cardeva', no, -16, -2, no === 1003 ? 'كمّليها قبل زيارات الأسبوع الجاي' : undefined);
  play(state, who(1003), 'cardeva-1', -9);
  play(state, who(1003), 'cardeva-2', -8);
  play(state, who(1008), 'cardeva-1', -4, 1);

  give('manager', 1004, 'objections', 1062, -20, 6);
  play(state, who(1062), 'objections-1', -6, 1);
  play(state, who(1062), 'objections-2', -5, 1);

  // Nobody is given this course here, so it shows up only because it was begun. Its v0 differs
  // from the v1 of the other plays, the case that isUpdated in standingOf looks for.
  for (const no of [1003, 1005]) play(state, who(no), 'gastera-1', -40, 0, 'v0');
}
