import type { Area } from '../../area';
import { type Row, tablesOf } from '../../hosted/tables';
import { type RepTask, repTasksOf } from '../clients/tasks';
import { nextBestActions, suggestPlan } from './advice';
import { addVisitExtras, afterwardsRoutes } from './afterwards';
import { findingRoutes } from './finding';
import { monitoringRoute, monthProgress, rosterRoute } from './month';

/** What stands around a visit: finding clients, advice, tasks, the month, and completing it afterwards. */
export const visitsArea: Area = {
  name: 'field',
  assumed: { names: ['/field/visits/:id/correct-end'], fields: ['/functions/v1/*', '/rest/v1/rpc/crm_rep_nba'] },
  routes: [...afterwardsRoutes, ...findingRoutes, rosterRoute, monitoringRoute],
  rpcs: { crm_suggest_plan: suggestPlan, crm_rep_nba: nextBestActions, crm_rep_month_progress: monthProgress },
  seed(state) {
    addVisitExtras(state);
    tablesOf(state).set('crm_rep_tasks', {
      get rows() {
        return [...repTasksOf(state).values()] as unknown as Row[];
      },
      shows: (row, person) => row['rep_id'] === person.id,
      mayWrite: (row, person) => row['rep_id'] === person.id && repTasksOf(state).has(String(row['id'])),
      writable: ['status', 'completed_at'],
      relations: { crm_clients: { from: 'client_id' } },
      save(row) {
        if (row) repTasksOf(state).set(String(row['id']), row as unknown as RepTask);
      },
    });
  },
};
