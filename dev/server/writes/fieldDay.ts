import { randomUUID } from 'node:crypto';

import { addComment, setMark } from '@/features/field/comments/data/threadWrites';
import { parseVisitThread } from '@/features/field/comments/data/visitThread';
import { resolveFlag } from '@/features/field/daily/data/useResolve';
import { finishTask } from '@/features/field/home/data/repTasks';
import { correctEnd } from '@/features/field/visits/data/correctEnd';
import type { CrmVisit } from '@/features/field/workday/crmVisit';
import { updateVisit } from '@/features/field/workday/visit/editVisit';
import { endVisit } from '@/features/field/workday/visit/endVisit';

import type { State } from '../area';
import { nowOf } from '../company/calendar';
import { clientIdOf } from '../company/clientId';
import type { Visit } from '../company/records';
import { putVisit, visitById, visitsOf } from '../company/visits';
import { clientFlagsOf } from '../field/clients/profileRecords';
import { repTasksOf } from '../field/clients/tasks';
import { threadBody, threadOf } from '../field/comments/threads';
import { resolvedOf } from '../field/reports/dayReports';
import { idOf, personOf } from '../people';
import type { AreaWrites } from './sample';

const [OMAR, SARA] = [1002, 1003];

/** One of Sara's, of the last hour. Her phone does not have it. */
function visitOf(state: State, more: Partial<Visit> = {}): Visit {
  const [sample] = visitsOf(state, { employees: [idOf(SARA)] });
  if (!sample) throw new Error('Sara has visited nobody');
  const at = (minutes: number) => new Date(state.now() - minutes * 60_000).toISOString();
  const visit = { ...sample, id: randomUUID(), started_at: at(60), ended_at: at(10), metadata: {}, ...more };
  putVisit(state, visit);
  return visit;
}
const now = (state: State, { id }: Visit) => visitById(state, id);

function threadFor(state: State) {
  const visit = visitOf(state);
  const thread = parseVisitThread(threadBody(state, visit, personOf(state, OMAR), 'ar'));
  if (!thread) throw new Error('unreadable');
  return { visit, thread };
}

/** What is done to a visit, and what is said of it. */
export const daySamples: AreaWrites['samples'] = {
  'POST /field/visit-comments': {
    who: OMAR,
    colleague: SARA,
    make(_, state) {
      const { visit, thread } = threadFor(state);
      const words = ['Why so short?', 'What did she order?'] as const;
      return {
        first: addComment(thread, words[0]),
        corrected: addComment(thread, words[1]),
        shown: async () => threadOf(state, visit).comments.map(({ body }) => body),
        words,
      };
    },
  },
  'PUT /field/visit-marks': {
    who: OMAR,
    make(_, state) {
      const { visit, thread } = threadFor(state);
      const mark = (word: 'good' | 'problem') => setMark(thread, { mark: word, note: '', remindOn: null });
      const shown = async () => [threadOf(state, visit).marks.get(idOf(OMAR))?.mark];
      return { first: mark('good'), corrected: mark('problem'), shown, words: ['good', 'problem'] };
    },
  },
  'POST /field/team/client-flags/:id/resolve': {
    who: OMAR,
    make(n, state) {
      const id = `flag-${n}`;
      const flag = { id, client_id: clientIdOf(23), author: idOf(SARA), at: nowOf(state), reason: 'moved', note: null };
      clientFlagsOf(state).push(flag);
      const shown = async () => [resolvedOf(state).has(id) && 'resolved'];
      return { first: resolveFlag(id), corrected: resolveFlag(id), shown, words: ['resolved', 'resolved'] };
    },
  },
  'POST /field/visits/:id/correct-end': {
    who: SARA,
    make(_, state) {
      const visit = visitOf(state);
      const ends = [20, 30].map((minutes) => new Date(state.now() - minutes * 60_000).toISOString());
      const [first = '', corrected = ''] = ends;
      return {
        first: correctEnd(visit.id, first, 'forgot'),
        corrected: correctEnd(visit.id, corrected, 'forgot'),
        shown: async () => [now(state, visit)?.ended_at],
        words: [first, corrected],
      };
    },
  },
  'POST /rest/v1/rpc/crm_end_visit_by_id': {
    who: SARA,
    make(_, state) {
      const visit = visitOf(state, { status: 'in-progress', ended_at: null, client_id: clientIdOf(23) });
      const answers = {
        products_discussed: ['Cardeva 5', 'Gastera 20'],
        samples_given: { 'Gastera 20': 1, 'Cardeva 5': 2 },
        doctor_reaction: 4,
        next_visit_at: '2031-01-05T06:00:00.000Z',
      };
      const end = (notes: string) => endVisit({ visit: visit as unknown as CrmVisit, fields: { ...answers, notes } });
      return {
        first: end('orders 2'),
        corrected: end('orders 20'),
        shown: async () => [now(state, visit)?.notes],
        words: ['orders 2', 'orders 20'],
      };
    },
  },
  'PATCH /rest/v1/crm_visits': {
    who: SARA,
    make(_, state) {
      const visit = visitOf(state);
      const edit = (notes: string) => updateVisit({ visitId: visit.id, notes });
      const shown = async () => [now(state, visit)?.notes];
      return { first: edit('2 boxes'), corrected: edit('3 boxes'), shown, words: ['2 boxes', '3 boxes'] };
    },
  },
  'PATCH /rest/v1/crm_rep_tasks': {
    who: SARA,
    make(n, state) {
      const tasks = repTasksOf(state);
      const [sample] = tasks.values();
      const id = `task-${n}`;
      if (sample) tasks.set(id, { ...sample, id, status: 'pending' });
      const shown = async () => [tasks.get(id)?.status];
      return { first: finishTask(id), corrected: finishTask(id), shown, words: ['done', 'done'] };
    },
  },
};
