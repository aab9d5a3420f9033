import { poWrites } from '@/features/purchasing/data/poWrites';
import { INVOICE_ITEMS, invoiceItemsBody } from '@/features/purchasing/model/approvals';

import type { State } from '../area';
import { deskOf } from '../purchasing/desk';
import { BASIM, HIBA, membersOf, ZAID } from '../purchasing/members';
import { addTask, type Task } from '../purchasing/records';
import type { AreaWrites } from './sample';

/** A task of Zaid's own for each case. */
function taskFor(state: State, given: Partial<Task> = {}): Task {
  const at = new Date(state.now() - 86_400_000).toISOString();
  return addTask(deskOf(state), at, { title: 'Sample', assignee: ZAID, creator: ZAID, ...given });
}
const file = (n: number) => ({ name: `file-${n}.pdf`, mime: 'application/pdf', bytes: Uint8Array.of(n) });

/** An edit of a task that is read from the task itself. */
const edited = (
  write: (id: string) => readonly [first: object, corrected: object],
  shown: (task: Task) => unknown,
  words: readonly [unknown, unknown],
  given: Partial<Task> = {},
) => ({
  who: ZAID,
  make(_: number, state: State) {
    const task = taskFor(state, given);
    const [first, corrected] = write(task.id) as readonly ReturnType<typeof poWrites.setStatus>[];
    return { first: first!, corrected: corrected!, shown: async () => [shown(task)], words };
  },
});

export const purchasing: AreaWrites = {
  samples: {
    'POST /po/link': {
      who: HIBA,
      make(_, state) {
        const me = membersOf(state).find(({ no }) => no === HIBA)!;
        Object.assign(me, { linked: false, code: '111111' });
        const write = poWrites.link('111111');
        // another code would be refused, whatever has happened
        const corrected = { ...write, body: { code: '111111', again: true } };
        return { first: write, corrected, shown: async () => [me.linked], words: [true, true] };
      },
    },
    'PUT /po/notify-settings': {
      who: ZAID,
      make(n, state) {
        const me = membersOf(state).find(({ no }) => no === ZAID)!;
        const addresses = [`a${n}@tarvo.example`, `b${n}@tarvo.example`] as const;
        const save = (notify_email_address: string) =>
          poWrites.saveNotifySettings({
            notify_app: true,
            notify_telegram: false,
            notify_email: true,
            telegram_chat_id: null,
            notify_email_address,
          });
        const shown = async () => [me.settings['notify_email_address']];
        return { first: save(addresses[0]), corrected: save(addresses[1]), shown, words: addresses };
      },
    },
    'POST /po/work-tasks': {
      who: ZAID,
      make(n, state) {
        const titles = [`Call ${n}`, `Call back ${n}`] as const;
        const po_id = deskOf(state).orders[0]?.id; // the task gets its brand
        const create = (title: string) => poWrites.createTask({ title, assignee_user_id: `u-${ZAID}`, po_id });
        const shown = async () => deskOf(state).tasks.map(({ title }) => title);
        return { first: create(titles[0]), corrected: create(titles[1]), shown, words: titles };
      },
    },
    'POST /po/work-tasks/:id/updates': {
      who: ZAID,
      make(_, state) {
        const task = taskFor(state);
        const say = (comment: string) => poWrites.updateTask(task.id, { comment });
        const shown = async () => task.events.map(({ text }) => text);
        return { first: say('Called'), corrected: say('Called him'), shown, words: ['Called', 'Called him'] };
      },
    },
    'POST /po/work-tasks/:id/status': edited(
      (id) => [poWrites.setStatus(id, 'in_progress'), poWrites.setStatus(id, 'done')],
      ({ status }) => status,
      ['in_progress', 'done'],
    ),
    'POST /po/work-tasks/:id/result': edited(
      (id) => [poWrites.setResult(id, 'passed'), poWrites.setResult(id, 'failed')],
      ({ result }) => result,
      ['passed', 'failed'],
    ),
    'POST /po/work-tasks/:id/assign': edited(
      (id) => [poWrites.assign(id, { role: 'finance' }), poWrites.assign(id, { role: 'permits' })],
      ({ role }) => role,
      ['finance', 'permits'],
    ),
    'POST /po/work-tasks/:id/people': edited(
      (id) => [poWrites.addPerson(id, `u-${HIBA}`, 'helper'), poWrites.addPerson(id, `u-${HIBA}`, 'follower')],
      ({ helpers, followers }) => `${helpers.length} ${followers.length}`,
      ['1 0', '0 1'],
    ),
    'DELETE /po/work-tasks/:id/people/:user': edited(
      (id) => [poWrites.removePerson(id, `u-${HIBA}`), poWrites.removePerson(id, `u-${HIBA}`)],
      ({ helpers }) => helpers.length,
      [0, 0],
      { helpers: [HIBA] },
    ),
    'POST /po/work-tasks/:id/stage': {
      who: ZAID,
      make(_, state) {
        const task = taskFor(state, { type: 'registration', sku: 'DERM-GEL', stage: 'preparing' });
        const dates = { approved_on: '2026-01-01', expires_on: '2031-01-01' }; // the history does not tell them
        const move = (stage: string) => poWrites.moveStage(task.id, { stage, note: null, ...dates });
        const shown = async () => task.events.map(({ meta }) => meta?.['stage']);
        return { first: move('submitted'), corrected: move('review'), shown, words: ['submitted', 'review'] };
      },
    },
    'POST /po/orders/:id/invoice-checks': {
      who: HIBA,
      make(n, state) {
        const { invoiceChecks } = deskOf(state);
        membersOf(state).find(({ no }) => no === HIBA)!.linked = true;
        const ticks = (pattern: number) => INVOICE_ITEMS.filter((_, at) => pattern & (1 << at));
        const check = (pattern: number) => poWrites.addInvoiceCheck('po-invoice', 1, invoiceItemsBody(ticks(pattern)));
        const shown = async () => invoiceChecks.map(({ items }) => JSON.stringify(items));
        const words = [n, n + 16].map((pattern) => JSON.stringify(invoiceItemsBody(ticks(pattern))));
        return { first: check(n), corrected: check(n + 16), shown, words: [words[0], words[1]] };
      },
    },
    'POST /po/approvals/:id/decide': {
      who: BASIM,
      make(_, state) {
        const approval = deskOf(state).approvals.find(({ id }) => id === 'ap-t-pay-pay_1')!;
        Object.assign(approval, { status: 'pending', decidedAt: null });
        const decide = (body: object) => poWrites.decide(approval.id, { ...body });
        return {
          first: decide({ decision: 'approve', bank_id: 'bank-1', currency: 'USD' }),
          corrected: decide({ decision: 'reject', note: 'Too dear' }),
          shown: async () => [approval.status],
          words: ['approved', 'rejected'],
        };
      },
    },
    'PUT /po/registrations/:id/dates': {
      who: ZAID,
      make(n, state) {
        const ends = [`2031-01-0${n + 1}`, `2032-01-0${n + 1}`] as const;
        const put = (expires_on: string) =>
          poWrites.putRegistrationDates('DERM-GEL', { approved_on: '2026-01-01', expires_on });
        const shown = async () => [deskOf(state).registrations.get('DERM-GEL')?.expires_on];
        return { first: put(ends[0]), corrected: put(ends[1]), shown, words: ends };
      },
    },
    'POST /po/documents/upload': {
      who: ZAID,
      make(n, state) {
        const target = { entityType: 'task', entityId: taskFor(state).id } as const;
        const add = (no: number) => poWrites.upload(target, file(no), 'invoice');
        const shown = async () => deskOf(state).documents.map(({ name }) => name);
        const words = [file(n).name, file(n + 50).name] as const;
        return { first: add(n), corrected: add(n + 50), shown, words };
      },
    },
  },
};
