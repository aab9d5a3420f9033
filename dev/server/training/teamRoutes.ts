/*
 * Serves a manager's board of the whole team and the journey of one member. Both start from
 * teamOf, which sets who may be seen, and join figuresOf, for courses and scores, with activityOf,
 * for days and streaks. The figures, their summary and the team keys are shared with the overview
 * routes, so a change to them shows in both places. allowed wraps the routes here and there with
 * the check of the right.
 */
import type { Ask, Json, Route, State } from '../area';
import { callerOf } from '../auth/caller';
import { dayNumber } from '../company/calendar';
import { refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { served, serves } from '../http/served';
import { type Person, TEAMS } from '../people';
import { baghdadDay, dayAt } from '../sampleTime';
import { assignedTo } from './assignments';
import { coursesOf } from './attempts';
import type { Course } from './course';
import { personView } from './members';
import { nudgedOn } from './nudges';
import { teamOf } from './rights';
import { activityOf, mean, rounded, standingOf, weakTopicsOf } from './standing';

const IDLE_DAYS = 5;

/** Of one course, or of all that the person was given or has begun. */
export function figuresOf(state: State, person: Person, only: Course | null = null) {
  // Stays complete even when only is set; courses and the overdue count are the parts narrowed to
  // that course.
  const given = assignedTo(state, person.id);
  // Object.assign adds the course to the fresh object from standingOf. A course neither given nor
  // begun is dropped, so it does not weigh on the progress.
  const courses = (only ? [only] : coursesOf(state))
    .map((course) => Object.assign(standingOf(state, person.id, course), { course }))
    .filter(({ isBegun, course }) => isBegun || given.some((each) => each.course.id === course.id));
  // Sums lessons over all courses before dividing, so long courses weigh more: 2 of 8 and 1 of 2
  // make 3 of 10, or 30 percent, not the mean of 25 and 50.
  const [done, total] = [courses.map((each) => each.done), courses.map((each) => each.total)].map((counts) =>
    counts.reduce((sum, count) => sum + count, 0),
  ) as [number, number];
  // Progress is null without any lessons, and summaryOf then leaves the person out of the average.
  // The score is a mean over lessons, not over courses: lessons at 100 and 80 in one course and 60
  // in another give 80.
  return {
    given,
    courses,
    progress: total > 0 ? Math.round((done / total) * 100) : null,
    score: mean(courses.flatMap(({ lessons }) => lessons.map(({ best }) => best))),
    overdue: given.filter(({ isOverdue, course }) => isOverdue && (!only || course.id === only.id)).length,
  };
}
export type Figures = ReturnType<typeof figuresOf>;

export const summaryOf = (figures: readonly Figures[]) => ({
  completion_pct: rounded(mean(figures.map(({ progress }) => progress))),
  avg_score_pct: rounded(mean(figures.map(({ score }) => score))),
});

/**
 * The key is found by position, so these three must stand in the order of TEAMS. A team beyond the
 * third, or no team, gives null.
 */
export const keyOfTeam = ({ team }: Person): string | null =>
  team ? (['karkh', 'rusafa', 'basra'][TEAMS.indexOf(team)] ?? null) : null;

function boardOf({ state, query }: Ask, me: Person): Json {
  const all = teamOf(state, me);
  // Taken from everybody the manager follows, before the filter, so the choice of teams stays
  // whole while one of them is picked.
  const keys = [...new Set(all.map(keyOfTeam))].filter((key) => key !== null);
  const team = query.get('team');
  // A team that exists but is not under this manager is refused like an unknown one. The result is
  // not returned, so the refusal itself has to end the request.
  if (team && !keys.includes(team)) refuseFields([{ field: 'team', code: 'not_allowed' }]);
  // An unknown course id is not refused: it becomes null, and the figures cover all courses.
  const course = coursesOf(state).find(({ id }) => id === query.get('course_id')) ?? null;
  // Best score first. Those without a score count as -1, so they come after somebody who scored 0.
  const people = all
    .filter((person) => !team || keyOfTeam(person) === team)
    .map((person) => ({ person, figures: figuresOf(state, person, course), activity: activityOf(state, person.id) }))
    .toSorted((a, b) => (b.figures.score ?? -1) - (a.figures.score ?? -1));
  const given = people.flatMap(({ figures }) => figures.given);
  // The summary's overdue counts people with something overdue, while the number beside each
  // person counts assignments.
  return {
    teams: keys.length > 1 ? keys.map((key) => ({ key, name: all.find((each) => keyOfTeam(each) === key)?.team })) : [],
    summary: {
      ...summaryOf(people.map(({ figures }) => figures)),
      overdue: people.filter(({ figures }) => figures.overdue > 0).length,
    },
    people: people.map(({ person, figures, activity }) => ({
      employee: personView(person),
      avg_score_pct: rounded(figures.score),
      progress_pct: figures.progress,
      streak: activity.streak,
      last_active_day: activity.lastDay,
      overdue: figures.overdue,
      assignments: figures.given.map((each) => ({
        assignment_id: each.id,
        course_id: each.course.id,
        status: each.standing.pass ? 'done' : 'active',
        due_on: each.dueOn,
        assigned_by_me: each.by.id === me.id,
      })),
    })),
    weak_topics: weakTopicsOf(
      state,
      people.map(({ person }) => person.id),
    ),
    courses: coursesOf(state).flatMap(({ id, title }) => {
      // Counted from all assignments of the people shown, whichever course is picked, so the list
      // of courses does not shrink to one.
      const own = given.filter((each) => each.course.id === id);
      const [done, overdue] = [own.filter(({ standing }) => standing.pass), own.filter((each) => each.isOverdue)];
      const counts = { done: done.length, assigned: own.length, overdue: overdue.length };
      return own.length > 0 ? [{ course_id: id, title, ...counts }] : [];
    }),
  };
}

function journeyOf(state: State, me: Person, person: Person): Json {
  const { given, courses, score } = figuresOf(state, person);
  const { streak, minutesThisMonth, lastDay } = activityOf(state, person.id);
  // The first assignment without a pass, in the order that assignedTo gives.
  const due = given.find(({ standing }) => !standing.pass);
  // Somebody who has never answered a question is measured from the day of that assignment. With
  // neither, idle is null.
  const since = lastDay ?? (due && baghdadDay(due.at));
  const idle = since ? dayNumber(dayAt(state)) - dayNumber(since) : null;
  // The stored day is compared with today, so yesterday's reminder blocks nothing and needs no
  // clearing.
  const isNudged = nudgedOn(state).get(person.id) === dayAt(state);
  // Stopped needs both an open assignment and at least 5 idle days: last active on the 2nd and
  // today the 7th is 5, so yes. Somebody who has passed everything given is never shown as
  // stopped.
  return {
    employee: { ...personView(person), job_title: person.job, team: person.team },
    avg_score_pct: rounded(score),
    time_this_month_min: minutesThisMonth,
    streak,
    stopped: Boolean(due) && (idle ?? 0) >= IDLE_DAYS,
    days_since_learning: idle,
    next_due: due
      ? {
          course_id: due.course.id,
          title: due.course.title,
          due_on: due.dueOn,
          lessons_done: due.standing.done,
          lessons_total: due.standing.total,
        }
      : null,
    weak_topics: weakTopicsOf(state, [person.id]),
    lessons: courses.flatMap(({ course, lessons }) =>
      lessons.map(({ lesson, best, attempts, seconds }) => ({
        course_id: course.id,
        lesson_key: lesson.key,
        title: lesson.title,
        tries_used: attempts,
        attempts,
        time_min: Math.round(seconds / 60),
        best_pct: rounded(best),
      })),
    ),
    courses: courses.map(({ course, pass, status, score: own }) => {
      // Missing for a course begun unasked, which then has no due day and is not overdue.
      const assignment = given.find((each) => each.course.id === course.id);
      return {
        course_id: course.id,
        title: course.title,
        status,
        completed_on: pass?.on ?? null,
        course_score_pct: rounded(own),
        certificate: pass?.certificate ? { id: pass.certificate.id } : null,
        due_on: assignment?.dueOn ?? null,
        overdue: assignment?.isOverdue ?? false,
      };
    }),
    nudge: { sent_today: isNudged, can_send: !isNudged && serves(state, me, 'training.nudge') },
  };
}

/** For a learner without the right the page is there, and forbidden. */
export const allowed = (right: string, route: Route): Route =>
  served('training.learn', {
    ...route,
    // The right is checked before the wrapped answer runs, so a refused caller triggers none of
    // its work.
    answer: (ask, params) =>
      serves(ask.state, callerOf(ask).person, right) ? route.answer(ask, params) : refuse(403, 'forbidden'),
  });

/**
 * The person is looked up within the caller's own team, so somebody outside it gets the same 404
 * as an id that does not exist. The map at the end puts the team right on both routes.
 */
export const teamRoutes = [
  signedIn('GET', '/training/team', (ask) => ({ body: boardOf(ask, ask.caller.person) })),
  signedIn('GET', '/training/team/:id', ({ state, caller: { person } }, { id }) => ({
    body: journeyOf(state, person, teamOf(state, person).find((each) => each.id === id) ?? refuse(404, 'not_found')),
  })),
].map((route) => allowed('training.team', route));
