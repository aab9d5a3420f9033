import { recordOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { actOnAlert } from '@/features/founders/board/alert';
import { fineFlag } from '@/features/founders/reports/flagged/fine';
import { deleteSaved, saveReport } from '@/features/founders/reports/saved/savedReport';
import { createTask } from '@/features/founders/task-sheets/newTask';
import { createReminder, reminderBody } from '@/features/founders/task-sheets/reminder';
import { actOnTask, cancelReminder } from '@/features/founders/tasks/tasksPage';

import { flagsOf, putFlag } from '../company/flags';
import { alertBody, foundAlert, keepAlert } from '../founders/alerts/alerts';
import { addReminder } from '../founders/reminders';
import { taskById } from '../founders/tasks';
import { personOf } from '../people';
import type { AreaWrites } from './sample';
import { words } from './words';

const FARIS = 1090;

const report = (name: string) => saveReport({ key: 'hr', name, filters: {}, period: null });

export const founders: AreaWrites = {
  samples: {
    'POST /founders/alerts/:id/act': {
      who: FARIS,
      make(_, state) {
        const id = 'approvals';
        keepAlert(state, id, { state: 'open' });
        const shown = async () => [alertBody(state, foundAlert(state, id, 'en')!)['state']];
        return { first: actOnAlert(id, 'hide'), corrected: actOnAlert(id, 'done'), shown, words: ['hidden', 'done'] };
      },
    },
    'POST /founders/reminders': {
      who: FARIS,
      isOnce: true,
      make(n) {
        const nine = (month: number) => new Date(Date.UTC(2031, month, 1 + n, 6)).toISOString();
        const times = [nine(0), nine(6)] as const;
        const remind = (at: string) =>
          createReminder(reminderBody({ title: '' }, { note: '', at, recipients: 'me', hideAlert: false }));
        const shown = () => words('/founders/reminders', 'reminders', 'remind_at');
        return { first: remind(times[0]), corrected: remind(times[1]), shown, words: times };
      },
    },
    'DELETE /founders/reminders/:id': {
      who: FARIS,
      make(_, state) {
        const { id } = addReminder(state, personOf(state, FARIS), { remind_at: '2031-03-01', recipients: 'me' });
        const write = cancelReminder(String(id));
        const shown = async () => [(await words('/founders/reminders', 'reminders', 'id')).includes(id)];
        return { first: write, corrected: write, shown, words: [false, false] };
      },
    },
    'POST /founders/tasks': {
      who: FARIS,
      isOnce: true,
      make(n) {
        const titles = [`Call ${n}`, `Call back ${n}`] as const;
        const give = (title: string) =>
          createTask({
            title,
            assignee_kind: 'office',
            due_date: '2031-01-01',
            push_reminder: true,
            owner_summary: false,
          });
        const shown = () => words('/founders/tasks?seg=open', 'tasks', 'title');
        return { first: give(titles[0]), corrected: give(titles[1]), shown, words: titles };
      },
    },
    'POST /founders/tasks/:id/act': {
      who: FARIS,
      make(_, state) {
        const task = taskById(state, 'task-1')!;
        task.done = false;
        const write = actOnTask(task.id, 'done');
        return { first: write, corrected: write, shown: async () => [task.done], words: [true, true] };
      },
    },
    'POST /founders/flags/:id/fine': {
      who: FARIS,
      make(_, state) {
        const [flag] = flagsOf(state).values();
        putFlag(state, { ...flag!, status: 'open' });
        const write = fineFlag(flag!.flag_id, null);
        const shown = async () => [flagsOf(state).get(flag!.flag_id)?.status];
        return { first: write, corrected: write, shown, words: ['reviewed', 'reviewed'] };
      },
    },
    'POST /founders/saved': {
      who: FARIS,
      make(n) {
        const names = [`Mondays ${n}`, `Every Monday ${n}`] as const;
        const shown = () => words('/founders/saved', 'saved', 'name');
        return { first: report(names[0]), corrected: report(names[1]), shown, words: names };
      },
    },
    'DELETE /founders/saved/:id': {
      who: FARIS,
      async make(n) {
        const body = { ...report('Old').body, client_uuid: `old-${n}` };
        const { id } = recordOf(recordOf(await realReadPorts.request('POST', '/founders/saved', body))['saved']);
        const write = deleteSaved(String(id));
        const shown = async () => [(await words('/founders/saved', 'saved', 'id')).includes(id)];
        return { first: write, corrected: write, shown, words: [false, false] };
      },
    },
  },
  others: {
    'POST /founders/exports': 'makes a file to be shared, and nobody is told of a second one',
    'POST /founders/ask': 'a changed question is another one, which founders/ask.test.tsx tries',
  },
};
