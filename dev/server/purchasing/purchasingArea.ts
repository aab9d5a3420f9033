/*
 * Joins the purchasing routes into one area and adds controls that change its state without a
 * member's request. The controls work on the same desk, members and documents as the routes, so
 * the next request sees their effect. They skip the checks of the routes, such as permissions and
 * the upload's size limit.
 */
import type { Area, Json, State } from '../area';
import { nowOf } from '../company/calendar';
import { samplePdf } from '../core/samplePdf';
import { refuse } from '../http/refuse';
import { notify } from '../inbox/notify';
import { type Who, idOf, personOf } from '../people';
import { dayAt } from '../sampleTime';
import { accountRoutes, triesOf } from './account';
import { approvalRoutes, decide } from './approvals';
import { deskOf } from './desk';
import { documentRoutes } from './documents';
import { LINK_CODE, ZAID, memberOf } from './members';
import { orderRoutes } from './orders';
import { PAPERS, addDocument } from './papers';
import { permitRoutes } from './permits';
import { addTask } from './records';
import { registrationRoutes } from './registrations';
import { taskRoutes } from './tasks';
import { todayRoutes } from './today';

/**
 * Falls back to ZAID when no employee is named; a person without a purchasing account gives 404.
 */
const named = (state: State, { employee = ZAID }: Json) =>
  memberOf(state, personOf(state, employee as Who)) ?? refuse(404, 'not_found');

export const purchasingArea: Area = {
  name: 'purchasing',
  assumed: {
    names: ['/po/*', '!/po/work-tasks', '!/po/approvals', '!/po/documents/upload'],
    fields: ['/po/documents/upload'],
  },
  routes: [
    ...accountRoutes,
    ...todayRoutes,
    ...taskRoutes,
    ...orderRoutes,
    ...approvalRoutes,
    ...permitRoutes,
    ...registrationRoutes,
    ...documentRoutes,
  ],
  controls: {
    /** Unlinks an employee and gives them a new code, with all their tries. */
    unlink(state, options) {
      // Changes the stored member in place, so memberRoute refuses them from the next request on.
      const member = Object.assign(named(state, options), { linked: false, code: LINK_CODE });
      triesOf(state).delete(member.no);
      return { code: member.code };
    },
    // Only an explicit false turns Today off; leaving `served` out turns it on.
    serveToday: (state, { served }) => void (deskOf(state).servesToday = served !== false),
    /** As the owner would at his desk: {id, decision, note, bank_id, currency}. */
    decide: (state, options) => decide(state, options['id'], options),
    remind(state, options) {
      const notice = { kind: 'po.task_reminder', category: 'other', entity_ref: `po_task:${String(options['id'])}` };
      notify(state, idOf(named(state, options).no), notice);
    },
    // Due days run from 5 days back to 34 ahead, so some tasks are overdue: n = 1 gives -4, n = 39
    // gives 34 and n = 40 gives -5. A missing count becomes NaN and adds nothing.
    fillTasks(state, options) {
      const assignee = named(state, options).no;
      for (let n = 1; n <= Number(options['count']); n++)
        addTask(deskOf(state), nowOf(state), { title: `متابعة رقم ${n}`, assignee, due: dayAt(state, (n % 40) - 5) });
    },
    fillFiles(state, { count }) {
      const desk = deskOf(state);
      // Made once, since every document can carry the same bytes.
      const file = { mime: 'application/pdf', bytes: samplePdf('Paper') };
      for (let n = 1; n <= Number(count); n++) {
        // The remainders walk through the papers and the orders in turn and start over at the end,
        // so any count is spread evenly. With 8 papers, n = 1 takes the second and n = 8 the
        // first.
        const { type, en } = PAPERS[n % PAPERS.length]!;
        const about = {
          entityType: 'po',
          entityId: desk.orders[n % desk.orders.length]!.id,
          by: ZAID,
          at: nowOf(state),
        };
        addDocument(state, desk, { ...about, name: `${en} ${n}.pdf`, type, subtype: null }, file);
      }
    },
  },
};
