/*
 * Answers the learner's reads: home screen, course list, course page, lesson package and
 * certificate. Nothing is stored here; each reply is worked out anew from assignments, passes and
 * the standing that `standingOf` gives for a learner and a course. `stateOf` decides which lessons
 * are open, and `isLocked` applies the same rule to writes, so that what the page shows and what
 * may be started agree. All routes need a signed-in caller and the `training.learn` right.
 */
import { createHash } from 'node:crypto';

import type { Ask, Json, State } from '../area';
import { refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { served } from '../http/served';
import type { Person } from '../people';
import { type Assigned, assignedTo } from './assignments';
import { courseOf, coursesOf, lessonOf } from './attempts';
import { type Course, itemId, type Lesson } from './course';
import { LESSON_FILES, mediaUrl } from './lessonMedia';
import { hiddenOf, initialsOf } from './members';
import { learnersOf } from './rights';
import { activityOf, passesOf, PASS_MARK, rounded, standingOf } from './standing';

const WEEKLY_GOAL = 150;

type Standing = ReturnType<typeof standingOf>;
/**
 * Counts every lesson, also those already done.
 */
const minutesOf = ({ lessons }: Standing): number => lessons.reduce((sum, { lesson }) => sum + lesson.minutes, 0);

/**
 * Ranks the learner among their mates by this week's points. The learner's own row stays even when
 * they hide from the others.
 */
function boardOf(state: State, me: Person) {
  // Someone without a team is compared with those under the same manager.
  const isMate = ({ team, manager }: Person) => (me.team ? team === me.team : manager === me.manager);
  const rows = learnersOf(state)
    .filter((person) => person.id === me.id || (isMate(person) && !hiddenOf(state).has(person.id)))
    .map((person) => ({ person, points: activityOf(state, person.id).weekPoints }))
    .toSorted((a, b) => b.points - a.points);
  // Equal points do not share a rank: 50, 50 and 30 become 1, 2 and 3, and the equal ones keep the
  // order of `learnersOf`.
  return rows.map(({ person, points }, at) => ({
    employee_id: person.id,
    first_name: { ar: person.name.ar.split(' ')[0], en: person.name.en.split(' ')[0] },
    initials: initialsOf(person, me.language),
    rank: at + 1,
    points,
    is_me: person.id === me.id,
  }));
}

/** The first open lesson of the most urgent course that was begun. */
function continueOf(state: State, me: Person, assigned: readonly Assigned[]) {
  // Assigned courses stand first, so `find` prefers them to courses begun freely. An assigned
  // course is in the list twice, which does no harm as the first match wins.
  const begun = [...assigned.map(({ course }) => course), ...coursesOf(state)]
    .map((course) => ({ course, standing: standingOf(state, me.id, course) }))
    .find(({ standing }) => standing.isBegun && !standing.pass && standing.next);
  const lesson = begun?.standing.next;
  if (!begun || !lesson) return null;
  const { units, id, title } = begun.course;
  // Found by identity, so `next` has to be the very object that the course holds. Both numbers
  // count from 1.
  const unit = units.findIndex(({ lessons }) => lessons.includes(lesson));
  return {
    course_id: id,
    lesson_id: lesson.id,
    title: lesson.title,
    course_title: title,
    unit_no: unit + 1,
    lesson_no: (units[unit]?.lessons.indexOf(lesson) ?? 0) + 1,
    est_minutes: lesson.minutes,
  };
}

const fromOf = ({ from, by }: Assigned): Json => ({ kind: from, name: by.name });

function homeOf(state: State, me: Person): Json {
  const { today, trainedToday, streak, weekPoints, week, level, badges } = activityOf(state, me.id);
  // Passed courses drop out here, so neither the assigned list nor the first choice of
  // `continueOf` contains them.
  const assigned = assignedTo(state, me.id).filter(({ standing }) => !standing.pass);
  // Each tag once, in the order in which the courses first use it; a tag without courses does not
  // appear.
  const tags = [...new Set(coursesOf(state).map(({ tag }) => tag))];
  return {
    today,
    streak: { current: streak, today_done: trainedToday },
    points: { this_week: weekPoints, weekly_goal: WEEKLY_GOAL, week_days: week },
    level: { n: level },
    continue: continueOf(state, me, assigned),
    assigned: assigned.map((each) => ({
      course_id: each.course.id,
      title: each.course.title,
      assigned_by: fromOf(each),
      due_on: each.dueOn,
      overdue: each.isOverdue,
      progress_pct: each.standing.progress,
      note: each.note,
    })),
    explore: tags.map((tag) => ({ tag, count: coursesOf(state).filter((course) => course.tag === tag).length })),
    team_board: { rows: boardOf(state, me) },
    badges: badges.map((code) => ({ code })),
    board_visible: !hiddenOf(state).has(me.id),
  };
}

const TABS = new Set(['todo', 'done', 'explore']);

function listOf(ask: Ask, me: Person) {
  const [tab, tag] = [ask.query.get('tab') ?? 'todo', ask.query.get('tag')];
  if (!TABS.has(tab)) refuseFields([{ field: 'tab', code: 'invalid' }]);
  const assigned = assignedTo(ask.state, me.id);
  const rows = coursesOf(ask.state)
    .filter((course) => !tag || course.tag === tag)
    .map((course) => {
      const standing = standingOf(ask.state, me.id, course);
      return { course, standing, given: assigned.find((each) => each.course.id === course.id) };
    });
  const belongs = ({ standing, given }: (typeof rows)[number]) =>
    tab === 'explore' || (tab === 'done' ? Boolean(standing.pass) : !standing.pass && (standing.isBegun || given));
  return rows.filter(belongs).map(({ course, standing, given }) => ({
    course_id: course.id,
    title: course.title,
    status: standing.status,
    due_on: given?.dueOn ?? null,
    overdue: given?.isOverdue ?? false,
    progress_pct: standing.progress,
    est_minutes: minutesOf(standing),
    certificate: standing.pass?.certificate ? { id: standing.pass.certificate.id } : null,
    note: given?.note ?? null,
    cover_icon: course.icon,
    cover_url: course.cover ? mediaUrl(ask, course.cover) : null,
    theme: course.theme ?? null,
  }));
}

/**
 * The order of the checks matters. A done lesson stays open for repeating whatever comes next, and
 * free order opens the rest. Otherwise only `next` is open: with the first of three lessons done,
 * they read done, next, locked.
 */
function stateOf(course: Course, { next }: Standing, { lesson, isDone, isUpdated }: Standing['lessons'][number]) {
  if (isDone) return isUpdated ? 'updated' : 'done';
  if (course.freeOrder) return 'available';
  return lesson === next ? 'next' : 'locked';
}

/**
 * Used by `training.attempt_start` before an attempt is made. The lesson is looked up by key, and
 * one that has no place in the standing counts as locked.
 */
export const isLocked = (state: State, person: Person, id: string): boolean => {
  const { course, lesson } = lessonOf(state, id);
  const standing = standingOf(state, person.id, course);
  const place = standing.lessons.find((each) => each.lesson.key === lesson.key);
  return !place || stateOf(course, standing, place) === 'locked';
};

/**
 * Ten for each question and 20 for the lesson: five questions show 70.
 */
const pointsOf = ({ questions }: Lesson): number => questions.length * 10 + 20;

/**
 * Builds the course page from one standing, so progress, lesson states and certificate agree with
 * each other.
 */
function courseView(ask: Ask, me: Person, course: Course): Json {
  const standing = standingOf(ask.state, me.id, course);
  const { pass, next, lessons } = standing;
  // Lessons tried but still below the pass mark, lowest first. Those without a score are filtered
  // out, so the 0 in the sort never decides anything. They are sent only when no lesson is open
  // and the course is still not passed, to show what to repeat.
  const weakest = lessons
    .filter(({ best }) => best !== null && best < PASS_MARK)
    .toSorted((a, b) => (a.best ?? 0) - (b.best ?? 0));
  // Maps unit keys to a value and leaves out units that have none, so the phone gets no empty
  // entries.
  const byUnit = (read: (unit: Course['units'][number]) => unknown) =>
    Object.fromEntries(course.units.flatMap((unit) => (read(unit) ? [[unit.key, read(unit)]] : [])));
  return {
    course_id: course.id,
    title: course.title,
    description: course.description,
    status: standing.status,
    progress_pct: standing.progress,
    settings: {
      cover_url: course.cover ? mediaUrl(ask, course.cover) : null,
      theme: course.theme ?? null,
      outcomes: course.outcomes,
      unit_themes: byUnit(({ theme }) => theme),
      unit_covers: byUnit(({ cover }) => cover && mediaUrl(ask, cover)),
      certificate: course.certificate,
    },
    units: course.units.map((unit) => ({
      unit_key: unit.key,
      title: unit.title,
      lessons: lessons
        .filter(({ lesson }) => unit.lessons.includes(lesson))
        .map((place) => ({
          lesson_id: place.lesson.id,
          lesson_key: place.lesson.key,
          title: place.lesson.title,
          state: stateOf(course, standing, place),
          best_pct: rounded(place.best),
          tries_used: place.attempts,
          est_minutes: place.lesson.minutes,
          points: pointsOf(place.lesson),
        })),
    })),
    weakest_lessons: pass || next ? [] : weakest.map(({ lesson }) => lesson.key),
    certificate: pass?.certificate ? { id: pass.certificate.id } : null,
  };
}

/**
 * Everything a phone needs to show a lesson. The right answers, reasons and replies of the
 * questions are not copied, so a package does not give them away.
 */
function packageOf(ask: Ask, id: string): Json {
  const { course, lesson } = lessonOf(ask.state, id);
  // Cards without media add nothing to the list.
  const files = lesson.cards.flatMap(({ media }) => media ?? []);
  // Cards come first, then questions. Their ids end in "-c1" and "-q1" onwards, so the two counts
  // cannot clash; answers name a question by the same `itemId`.
  const items = [
    ...lesson.cards.map(({ type, title, text, media }, at) => ({
      id: `${lesson.key}-c${at + 1}`,
      type,
      prompt: title,
      body: { text, media_id: media ?? null },
    })),
    ...lesson.questions.map(({ type, prompt, body }, at) => ({ id: itemId(lesson, at), type, prompt, body })),
  ];
  // The hash covers the items as they are sent, so any change of text, type or order gives a new
  // one. It covers the names of media files but not their bytes.
  return {
    lesson_id: lesson.id,
    course_id: course.id,
    content_sha256: createHash('sha256').update(JSON.stringify(items)).digest('hex'),
    tries: lesson.tries,
    media: files.flatMap((file) => {
      // Only files listed in `LESSON_FILES` get an entry with an address and a size.
      const known = LESSON_FILES.get(file);
      if (!known) return [];
      const { kind, width, height, seconds } = known;
      return [{ media_id: file, kind, url: mediaUrl(ask, file), width, height, duration_sec: seconds }];
    }),
    items,
  };
}

/**
 * Goes through all passes, as they are kept by person and course and not by certificate id.
 */
function certificateOf(state: State, me: Person, id: string): Json {
  for (const [key, { on, score, certificate }] of passesOf(state)) {
    // The key is written by `certify` as person, slash, course.
    const [person, courseId] = key.split('/');
    // The owner has to match too, so the id of someone else's certificate gives the same 404 as an
    // unknown one.
    if (certificate?.id !== id || person !== me.id) continue;
    const { title } = courseOf(state, courseId) ?? refuse(404, 'not_found');
    const paper = { number: certificate.no, document_id: certificate.document };
    return { status: 'issued', name: me.name, course_title: title, issued_on: on, score_pct: score, ...paper };
  }
  return refuse(404, 'not_found');
}

export const learnerRoutes = [
  signedIn('GET', '/training/home', ({ state, caller }) => ({ body: homeOf(state, caller.person) })),
  signedIn('GET', '/training/courses', (ask) => ({ body: { items: listOf(ask, ask.caller.person) } })),
  signedIn('GET', '/training/courses/:id', (ask, { id }) => ({
    body: courseView(ask, ask.caller.person, courseOf(ask.state, id) ?? refuse(404, 'not_found')),
  })),
  // also of a locked lesson: the phone may load it ahead
  signedIn('GET', '/training/lessons/:id/package', (ask, { id }) => ({ body: packageOf(ask, id) })),
  signedIn('GET', '/training/certificates/:id', ({ state, caller }, { id }) => ({
    body: certificateOf(state, caller.person, id),
  })),
].map((route) => served('training.learn', route));
