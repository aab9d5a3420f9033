/*
 * Puts the visit report routes under the field area and adds a control that lengthens an
 * employee's list of visits for trying out long lists.
 */
import type { Area } from '../../area';
import { putVisit, visitsOf } from '../../company/visits';
import { idOf, type Who } from '../../people';
import { visitReportRoutes } from './visitReports';

/** A representative's own visits and month. */
export const myDayArea: Area = {
  name: 'field',
  assumed: { names: ['/field/visits/extras'] },
  routes: visitReportRoutes,
  controls: {
    /** Copies of the employee's last ended visit: {employee?, count}. */
    fillVisits(state, { employee = 1003, count = 100 }) {
      const visits = visitsOf(state, { employees: [idOf(employee as Who)] });
      const last = visits.findLast(({ status }) => status === 'completed');
      if (!last) return;
      // Numbering goes on from the visits already found: with 7 of them the copies end in 7, 8 and
      // so on. Everything but the id stays as in the model.
      for (let at = 0; at < Number(count); at++)
        putVisit(state, { ...last, id: `v-fill-${last.rep_id}-${visits.length + at}` });
    },
  },
};
