/*
 * Answers GET /training/overview with one of three reports on the learners, chosen by the tab in
 * the query. The route works out figuresOf for each learner once and hands the list to the tab's
 * function, so teams and courses are cut from the same figures. The brands tab also goes back to
 * the state, as topic shares are counted from single answers. The whole route is wrapped in
 * allowed, which asks for the overview right before any of this is computed.
 */
import type { Ask, Json, State } from '../area';
import { page } from '../http/page';
import { refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { BRANDS, type Person } from '../people';
import { coursesOf } from './attempts';
import { personView } from './members';
import { learnersOf } from './rights';
import { mean, rounded, topicsOf } from './standing';
import { allowed, type Figures, figuresOf, keyOfTeam, summaryOf } from './teamRoutes';

interface Learner {
  readonly person: Person;
  readonly figures: Figures;
}

const PAGE = { usual: 20, most: 20 };

function teamsTab({ query }: Ask, learners: readonly Learner[]): Json {
  // People whose team has no key get no row here, and the totals leave them out too, but their
  // unbegun assignments still count in the waiting list.
  const keys = [...new Set(learners.map(({ person }) => keyOfTeam(person)))].filter((key) => key !== null);
  // One entry per assignment, not per person: somebody with two unbegun courses stands here twice,
  // while the Set of ids in the totals counts them once. The earliest due day comes first.
  const waiting = learners
    .flatMap(({ person, figures }) => figures.given.map((given) => ({ person, given })))
    .filter(({ given }) => !given.standing.isBegun)
    .toSorted((a, b) => (a.given.dueOn < b.given.dueOn ? -1 : 1));
  const { rows, next_cursor } = page(waiting, query, PAGE);
  // The number of entries up to the end of this page, found by object identity. With 45 waiting
  // and a page that ends at index 39, it is 40 and 5 more remain. An empty page gives indexOf -1,
  // so 0, and all of them count as more.
  const last = waiting.indexOf(rows.at(-1) as (typeof waiting)[number]) + 1;
  return {
    totals: {
      // of the teams below: an average under each of theirs would look wrong
      ...summaryOf(learners.flatMap(({ person, figures }) => (keyOfTeam(person) ? figures : []))),
      not_started: new Set(waiting.map(({ person }) => person.id)).size,
    },
    teams: keys.map((key) => {
      // Compares keys, not team names, so it groups people just as the list of keys was built.
      const team = learners.filter(({ person }) => keyOfTeam(person) === key);
      // who leads it reports to nobody in it
      const leader = team.find(({ person }) => !team.some((each) => each.person.id === person.manager))?.person;
      // with the leader, as on the boards of the managers above
      const summary = summaryOf(team.map(({ figures }) => figures));
      const head = leader ? { name: leader.name } : null;
      // Without a leader the name is undefined, so JSON leaves it out, while leader is sent as
      // null.
      return Object.assign(summary, { team_key: key, name: leader?.team, leader: head, people: team.length });
    }),
    not_started: rows.map(({ person, given }) => ({
      employee: personView(person),
      team_key: keyOfTeam(person),
      course_id: given.course.id,
      course_title: given.course.title,
      due_on: given.dueOn,
      overdue: given.isOverdue,
    })),
    next_cursor,
    more: waiting.length - last,
    total: waiting.length,
  };
}

function brandsTab(state: State, learners: readonly Learner[]): Json {
  const people = learners.map(({ person }) => person.id);
  const brands = BRANDS.flatMap(({ id, name }) => {
    const topics = topicsOf(state, people, id);
    // topicsOf sorts by share, lowest first, so the head of the list is the weakest topic.
    const [weakest] = topics;
    const answers = topics.reduce((sum, topic) => sum + topic.answers, 0);
    // Weights each topic's percentage by its answers: 10 answers at 50 and 30 at 90 give 3200, and
    // 3200 / 40 is 80. The result is already a percentage.
    const right = topics.reduce((sum, topic) => sum + topic.answers * topic.correct_pct, 0);
    // A brand without a counted answer is left out, which also keeps the division below from being
    // 0 / 0.
    if (!weakest) return [];
    // A course belongs to a brand when its English title starts with the brand's English name, so
    // renaming a course can drop it from this average.
    const scores = learners.flatMap(({ figures }) =>
      figures.courses.filter(({ course }) => course.title.en.startsWith(name.en)).map(({ score }) => score),
    );
    return [
      {
        brand_id: id,
        name,
        weakest_topic: { label: weakest.label, correct_pct: weakest.correct_pct },
        knowledge_pct: Math.round(right / answers),
        avg_score_pct: rounded(mean(scores)),
      },
    ];
  });
  return { brands };
}

function coursesTab({ state, query }: Ask, learners: readonly Learner[]): Json {
  // Only assignments count here: a course that somebody began unasked adds nothing to its numbers.
  const given = learners.flatMap(({ figures }) => figures.given);
  const { rows, next_cursor } = page(coursesOf(state), query, PAGE);
  const courses = rows.map(({ id, title }) => {
    const own = given.filter((each) => each.course.id === id);
    return {
      course_id: id,
      title,
      done: own.filter(({ standing }) => standing.pass).length,
      assigned: own.length,
      overdue: own.filter(({ isOverdue }) => isOverdue).length,
      not_started: own.filter(({ standing }) => !standing.isBegun).length,
      avg_score_pct: rounded(mean(own.map(({ standing }) => standing.score))),
    };
  });
  return { courses, next_cursor, total: coursesOf(state).length };
}

export const overviewRoute = allowed(
  'training.overview',
  signedIn('GET', '/training/overview', (ask) => {
    const { state, query } = ask;
    const learners = learnersOf(state).map((person) => ({ person, figures: figuresOf(state, person) }));
    // A request without a tab gets the teams; an unknown tab is refused as an invalid field.
    switch (query.get('tab') ?? 'teams') {
      case 'teams':
        return { body: teamsTab(ask, learners) };
      case 'brands':
        return { body: brandsTab(state, learners) };
      case 'courses':
        return { body: coursesTab(ask, learners) };
      default:
        return refuseFields([{ field: 'tab', code: 'invalid' }]);
    }
  }),
);
