import { idOf } from '../../dev/server/people';
import { type AreaPages, byRole, once } from '../areaPages';

const [BASIM, OMAR, SARA, ALI] = [1000, 1002, 1003, 1007];

export const pages: AreaPages = {
  people: [BASIM, OMAR, SARA],
  // to learn without a network; a lesson that changes gets another id
  kept: ['/training/lesson/[id]'],
  of(_state, person) {
    if (person.no === BASIM) return once('/training/overview');
    if (person.no === OMAR)
      return once('/training/team', `/training/team/${idOf(ALI)}`, '/training/assign?course_id=cardeva');
    return [
      ...byRole(person, '/training'),
      ...once(
        '/training/courses',
        '/training/course/cardeva',
        '/training/lesson/cardeva-3.v1?course_id=cardeva',
        '/training/certificate/cert-1003-gastera',
      ),
    ];
  },
};
