import { randomUUID } from 'node:crypto';

import { assignClients, moveList } from '@/features/field/assignments/data/useAssignments';
import { addTask } from '@/features/field/client-file/clientTasks';
import { ownerFix, ownerMerge } from '@/features/field/client-file/data/ownerTools';
import { decideAreaRequest, requestArea } from '@/features/field/clientbook/areas';
import { requestClientChange } from '@/features/field/clientbook/clientChanges';
import { decideAssignment, decideClientChange } from '@/features/field/clientbook/decisions';
import { toggleLink } from '@/features/field/clientbook/pharmacyLinks';
import { addNote, deleteNote, flagClient } from '@/features/field/clientbook/profileWrites';
import { askForAccount, linkAccount } from '@/features/field/clientbook/vendaro';

import type { State } from '../area';
import { nowOf } from '../company/calendar';
import { clientIdOf } from '../company/clientId';
import { assignmentsOf, clientOf, listOf } from '../company/clients';
import { askArea, requestsOf as areaRequestsOf } from '../field/clients/areaRequests';
import { fileRequest, requestsOf } from '../field/clients/changeRequests';
import { channelAccounts } from '../field/clients/channel';
import { knownClient, liveClients } from '../field/clients/listing';
import { accountHolder, clientFlagsOf, linkedTo, notesOf } from '../field/clients/profileRecords';
import { repTasksOf } from '../field/clients/tasks';
import { idOf, personOf } from '../people';
import type { AreaWrites } from './sample';

const [BASIM, LAYLA, OMAR, SARA, ALI, RUSUL] = [1000, 1001, 1002, 1003, 1007, 1061];
const MAHA = clientIdOf(23);

/** A setting as a new record each time, so that it always differs from the one before. */
const setting = (read: () => object) => async () => [read()];
const account = (n: number, state: State): string => channelAccounts(state)[n]?.id ?? '';
const doctor = (n: number, state: State) =>
  liveClients(state).filter(({ kind }) => kind === 'doctor')[n + 40]?.id ?? '';

/** What is decided about a client's record, list or area. */
export const clientSamples: AreaWrites['samples'] = {
  'POST /field/clients/:id/tasks': {
    who: SARA,
    sure: ['id'],
    colleague: OMAR,
    make(n, state) {
      const task = (title: string) => addTask(MAHA, { title, kind: 'visit', due_date: null });
      const words = [`samples ${n}`, `gift ${n}`] as const;
      const shown = async () => [...repTasksOf(state).values()].map(({ title }) => title);
      return { first: task(words[0]), corrected: task(words[1]), shown, words };
    },
  },
  'POST /field/clients/:id/notes': {
    who: SARA,
    colleague: OMAR,
    canWait: true,
    make(n, state) {
      const words = [`Ring twice ${n}`, `Ring once ${n}`] as const;
      const shown = async () => notesOf(state).map(({ body }) => body);
      return { first: addNote(MAHA, words[0]), corrected: addNote(MAHA, words[1]), shown, words };
    },
  },
  'POST /field/clients/:id/flag': {
    who: SARA,
    colleague: OMAR,
    canWait: true,
    make(n, state) {
      const words = [`to the north ${n}`, `to the south ${n}`] as const;
      const flag = (note: string) => flagClient({ clientId: MAHA, reason: 'moved', note });
      const shown = async () => clientFlagsOf(state).map(({ note }) => note);
      return { first: flag(words[0]), corrected: flag(words[1]), shown, words };
    },
  },
  'POST /field/clients/:id/change': {
    who: SARA,
    colleague: OMAR,
    canWait: true,
    make(n, state) {
      const words = [`Maha ${n}`, `Maha Ali ${n}`] as const;
      const rename = (name: string) => requestClientChange({ clientId: MAHA, changes: { name } });
      const shown = async () => [...requestsOf(state).values()].flatMap(({ changes }) => changes['name'] ?? []);
      return { first: rename(words[0]), corrected: rename(words[1]), shown, words };
    },
  },
  'POST /field/area-requests': {
    who: SARA,
    colleague: ALI,
    canWait: true,
    make(n, state) {
      const words = [`حي النور ${n}`, `حي النهر ${n}`] as const;
      const ask = (name: string) => requestArea({ province: 'BG', name });
      const shown = async () => [...areaRequestsOf(state).values()].map(({ name }) => name);
      return { first: ask(words[0]), corrected: ask(words[1]), shown, words };
    },
  },
  'POST /field/notes/:id/delete': {
    who: SARA,
    make(n, state) {
      const id = `note-${n}`;
      notesOf(state).push({ id, client_id: MAHA, author: idOf(SARA), at: nowOf(state), body: 'x' });
      const write = deleteNote(MAHA, id);
      const gone = { there: false };
      const shown = setting(() => ({ there: notesOf(state).some((note) => note.id === id) }));
      return { first: write, corrected: write, shown, words: [gone, gone] };
    },
  },
  'POST /field/clients/:id/links': {
    who: SARA,
    make(n, state) {
      const client = doctor(n, state);
      const link = (on: boolean) => toggleLink(client, clientIdOf(22), on);
      const shown = setting(() => ({ links: linkedTo(state, knownClient(state, client)).length }));
      return { first: link(true), corrected: link(false), shown, words: [{ links: 1 }, { links: 0 }] };
    },
  },
  'POST /field/clients/:id/vendaro': {
    who: OMAR,
    make(n, state) {
      const client = account(n, state);
      const link = (on: boolean) => linkAccount(client, { pharmacy_key: client, on });
      const shown = setting(() => ({ isLinked: accountHolder(state, client) !== undefined }));
      return { first: link(true), corrected: link(false), shown, words: [{ isLinked: true }, { isLinked: false }] };
    },
  },
  'POST /field/clients/:id/vendaro-ask': {
    who: SARA,
    colleague: ALI,
    make(n, state) {
      const words = [account(2 * n, state), account(2 * n + 1, state)] as const;
      const ask = (key: string) => askForAccount(MAHA, { pharmacy_key: key, on: true });
      const shown = async () =>
        [...requestsOf(state).values()].flatMap(({ changes }) => Object(changes['vendaro']).pharmacy_key ?? []);
      return { first: ask(words[0]), corrected: ask(words[1]), shown, words };
    },
  },
  'POST /field/client-changes/:id/decide': {
    who: OMAR,
    make(_, state) {
      const wanted = { kind: 'client_edit', changes: { class: 'A' }, old: {} } as const;
      const { id } = fileRequest(state, personOf(state, SARA), knownClient(state, MAHA), wanted);
      const shown = setting(() => ({ status: requestsOf(state).get(id)?.status }));
      return {
        first: decideClientChange({ id, decision: 'approve' }),
        corrected: decideClientChange({ id, decision: 'reject', reason: 'wrong' }),
        shown,
        words: [{ status: 'approved' }, { status: 'rejected' }],
      };
    },
  },
  'POST /field/area-requests/:id/decide': {
    who: OMAR,
    make(n, state) {
      const { id = '' } = askArea(state, personOf(state, SARA), { province: 'BG', name: `حي جديد ${n}` });
      const shown = setting(() => ({ status: areaRequestsOf(state).get(id)?.status }));
      return {
        first: decideAreaRequest(id, { decision: 'reject' }),
        corrected: decideAreaRequest(id, { decision: 'approve' }),
        shown,
        words: [{ status: 'rejected' }, { status: 'approved' }],
      };
    },
  },
  'POST /field/assignments/decide': {
    who: OMAR,
    make(n, state) {
      const wish = { id: randomUUID(), client_id: doctor(n, state), employee_id: idOf(ALI), created_at: nowOf(state) };
      assignmentsOf(state).set(wish.id, { ...wish, status: 'waiting', group: 'main' });
      const decide = (action: 'approve' | 'remove') =>
        decideAssignment({ assignmentId: wish.id, action, reason: 'no' });
      const shown = setting(() => ({ status: assignmentsOf(state).get(wish.id)?.status }));
      return {
        first: decide('approve'),
        corrected: decide('remove'),
        shown,
        words: [{ status: 'active' }, { status: undefined }],
      };
    },
  },
  'POST /field/client-lists/assign': {
    who: LAYLA,
    make(n, state) {
      const client = doctor(n, state);
      const change = (action: 'add' | 'remove') => assignClients(idOf(RUSUL), { clientIds: [client], action });
      const shown = setting(() => ({ has: listOf(state, idOf(RUSUL)).some(({ id }) => id === client) }));
      return { first: change('add'), corrected: change('remove'), shown, words: [{ has: true }, { has: false }] };
    },
  },
  'POST /field/client-lists/move': {
    who: LAYLA,
    make(n, state) {
      const from = idOf([SARA, ALI, 1008, 1009, 1062][n % 5] ?? SARA);
      const hand = (keepSource: boolean) => moveList({ from, to: idOf(RUSUL), mode: 'all', keepSource });
      const size = listOf(state, from).length;
      const shown = setting(() => ({ left: listOf(state, from).length }));
      return { first: hand(true), corrected: hand(false), shown, words: [{ left: size }, { left: 0 }] };
    },
  },
  'POST /field/clients/:id/owner-fix': {
    who: BASIM,
    make(n, state) {
      const client = doctor(n, state);
      const shown = setting(() => ({ kind: knownClient(state, client).kind }));
      const fix = (kind: string) => ownerFix(client, { kind });
      return { first: fix('store'), corrected: fix('other'), shown, words: [{ kind: 'store' }, { kind: 'other' }] };
    },
  },
  'POST /field/clients/:id/owner-merge': {
    who: BASIM,
    make(n, state) {
      const [client = '', ...others] = [60, 80, 100].map((from) => doctor(from + n, state));
      const isOne = (other: string) => clientOf(state, other) === clientOf(state, client);
      const [first = '', corrected = ''] = others;
      return {
        first: ownerMerge(client, first),
        corrected: ownerMerge(client, corrected),
        shown: async () => others.filter(isOne),
        words: [first, corrected],
      };
    },
  },
};
