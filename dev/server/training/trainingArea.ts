import type { Area, State } from '../area';
import { idOf, personOf } from '../people';
import { dayAt } from '../sampleTime';
import { assign, trainingNeed } from './assignments';
import { coursesOf } from './attempts';
import { clientsOf, trainingChanges } from './changes';
import type { Course } from './course';
import { learnerRoutes } from './learnerRoutes';
import { storeLessonFiles } from './lessonMedia';
import { overviewRoute } from './overviewRoutes';
import { extrasOf, trainingCapabilities } from './rights';
import { seedTraining } from './samplePlays';
import { teamRoutes } from './teamRoutes';

/** So many people more under Omar, who have not begun their course. */
function addPeople(state: State, count: number): void {
  const [extras, omar] = [extrasOf(state), personOf(state, 1002)];
  const course = coursesOf(state)[0] as Course;
  for (let n = 1; n <= count; n++) {
    const no = 5000 + extras.size;
    const name = { ar: `متدرب ${no - 4999}`, en: `Trainee ${no - 4999}` };
    const person = { ...personOf(state, 1003), id: idOf(no), no, name, manager: omar.id };
    extras.set(person.id, person);
    const given = { course, employee: person.id, from: 'hr', by: personOf(state, 1030), note: null } as const;
    assign(state, { ...given, dueOn: dayAt(state, n % 20), at: state.now() }, false);
  }
}

/** `lessons`: how many each of them has. */
function addCourses(state: State, count: number, lessons = 1): void {
  const all = coursesOf(state);
  const [model] = (all.find(({ id }) => id === 'gastera') as Course).units;
  for (let n = 0; n < count; n++) {
    const id = `more${all.length}`;
    const units = [
      {
        ...(model as Course['units'][number]),
        lessons: Array.from({ length: lessons }, (_, at) => {
          const key = `${id}-${at + 1}`;
          return { ...(model!.lessons[0] as Course['units'][number]['lessons'][number]), key, id: `${key}.v1` };
        }),
      },
    ];
    all.push({ ...(all[3] as Course), id, title: { ar: `دورة ${all.length}`, en: `Course ${all.length}` }, units });
  }
}

export const trainingArea: Area = {
  name: 'training',
  routes: [...learnerRoutes, ...teamRoutes, overviewRoute],
  mutations: trainingChanges,
  capabilities: trainingCapabilities,
  bootstrap(person, state) {
    const need = trainingNeed(state, person.id);
    return need ? { today: { needs_you: [need] } } : {};
  },
  seed(state) {
    storeLessonFiles(state);
    seedTraining(state);
  },
  controls: {
    people: (state, { count = 1 }) => addPeople(state, Number(count)),
    courses: (state, { count = 1, lessons = 1 }) => addCourses(state, Number(count), Number(lessons)),
    /** Finishing a lesson is refused until the app is updated. */
    oldClients: (state, { on = true }) => void (clientsOf(state).areOld = on === true),
    /** `{lesson}`: its content changes, and it gets another id. */
    revise(state, { lesson: key }) {
      const all = coursesOf(state);
      for (const [at, course] of all.entries()) {
        const units = course.units.map((unit) => ({
          ...unit,
          lessons: unit.lessons.map((each) =>
            each.key === key ? { ...each, id: `${each.key}.v${Number(each.id.split('.v')[1]) + 1}` } : each,
          ),
        }));
        all[at] = { ...course, units };
      }
    },
  },
};
