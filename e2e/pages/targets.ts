import { idOf } from '../../dev/server/people';
import { monthAt } from '../../dev/server/sampleTime';
import { type AreaPages, byRole, once } from '../areaPages';

const [BASIM, LAYLA, OMAR, SARA, ZAINAB, ALI] = [1000, 1001, 1002, 1003, 1004, 1007];

export const pages: AreaPages = {
  people: [BASIM, LAYLA, OMAR, SARA, ZAINAB],
  mayRefuse: ['/kpi/ranking/whole-team'],
  of(state, person) {
    const month = monthAt(state, -1);
    if (person.no === BASIM) return byRole(person, '/team-settings');
    if (person.no === SARA) return [...once('/kpi', '/kpi/ranking'), ...byRole(person, '/kpi/month-rules', '/targets')];
    const board = `brand_id=b-cardeva&period=${monthAt(state)}`;
    if (person.no === OMAR || person.no === ZAINAB) return byRole(person, '/targets');
    return [
      ...byRole(person, '/targets', '/team-settings'),
      ...once('/targets-overview', `/targets/team/${idOf(SARA)}?${board}`, `/targets/review?${board}`),
      ...once(
        '/targets/list',
        `/targets/${idOf(SARA)}/edit`,
        '/targets/brand/b-cardeva/edit',
        '/targets/history?brand_id=b-cardeva',
        '/targets/suggest/b-cardeva',
      ),
      ...once('/kpi/whole-team', '/kpi/team', '/kpi/team-items'),
      ...byRole(person, '/kpi/month-rules'),
      ...once(`/kpi/strong-visits?employee_id=${idOf(ALI)}&month=${month}&name=Ali%20Fadhil`),
    ];
  },
};
