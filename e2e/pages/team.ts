import { capabilitiesOf } from '../../dev/server/http/served';
import { formsOf } from '../../dev/server/team/reviewsArea';
import { tasksOf } from '../../dev/server/team/taskRecords';
import { type AreaPages, byRole, once, type Visit } from '../areaPages';

export const pages: AreaPages = {
  people: [1000, 1001, 1002, 1003],
  of(state, person) {
    const served = capabilitiesOf(person, state);
    const tasks = [...tasksOf(state).values()].flatMap(({ id, by, status, shares }): Visit[] => {
      const path = `/manager-tasks/${id}`;
      if (by === person.id) return [[path, `given task ${status} ${shares[0]?.status}`]];
      return shares.filter(({ employee }) => employee === person.id).map((own) => [path, `own task ${own.status}`]);
    });
    const forms = formsOf(state, person).map(({ assignment_id: id, status }): Visit => [
      `/review360/form/${id}`,
      `review form ${status}`,
    ]);
    return [
      ...byRole(person, '/manager-tasks'),
      ...tasks,
      ...(person.level === 'rep' ? [] : once('/manager-tasks/new')),
      ...(served.includes('team.rules') ? byRole(person, '/me/team-rules') : []),
      ...(served.includes('team.structure') ? byRole(person, '/me/team-structure') : []),
      ...forms,
      ...once('/review360/idea', '/review360'),
    ];
  },
};
