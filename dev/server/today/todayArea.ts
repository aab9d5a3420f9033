import type { Area } from '../area';
import { isHr } from '../people';
import { glanceOf, kpiOf, performanceOf } from './figures';

/** The figures of the first screen; its lists come from the areas that own them. */
export const todayArea: Area = {
  name: 'today',
  bootstrap: (person, state) => ({
    today: {
      performance: performanceOf(person, state),
      kpi: kpiOf(person, state),
      glance: glanceOf(person),
      hr_queue: isHr(person) ? { overdue_2d: 1 } : undefined,
    },
  }),
};
