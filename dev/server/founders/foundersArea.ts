/*
 * Joins the founders' routes and the controls for tests into one `Area`. The routes declared here
 * and in the drills and exports go through `forFounders`, so the founder mark that the `set`
 * control changes decides who gets an answer from them.
 */
import type { Area } from '../area';
import { personOf, type Who } from '../people';
import { askControls, askRoutes } from './ask';
import { boardRoutes } from './board';
import { drillRoutes } from './drills';
import { exportRoutes, foundersFiles } from './exports';
import { forFounders } from './forFounders';
import { foundersOf, nameOf } from './founders';
import { reportRoutes } from './reports/reports';
import { savedRoutes } from './saved';
import { fillTasks } from './tasks';

export const foundersArea: Area = {
  name: 'founders',
  assumed: { fields: ['/founders/alerts/:id/act', '/founders/ask', '/founders/ask/*/:id'] },
  routes: [
    forFounders('GET', '/founders/me', ({ state, caller: { person } }) => ({
      body: { employee_id: person.id, founders: foundersOf(state).map(nameOf) },
    })),
    ...boardRoutes,
    ...reportRoutes,
    ...drillRoutes,
    ...exportRoutes,
    ...savedRoutes,
    ...askRoutes,
  ],
  controls: {
    ...askControls,
    fill: (state, { tasks }) => fillTasks(state, Number(tasks)),
    /** Of the next workbook: `createExportJobs` tells what it takes. */
    nextExport: foundersFiles.controls['next']!,
    exportLimit: foundersFiles.controls['limit']!,
    // Only the boolean `true` makes a founder; any other value, or none, takes the mark away.
    set(state, { employee, founder }) {
      personOf(state, employee as Who).founder = founder === true;
    },
  },
};
