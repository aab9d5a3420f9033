import { randomUUID } from 'node:crypto';

import { listOf, recordOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { signatureWrite } from '@/features/documents/data/saveSignature';
import { readSignature } from '@/features/documents/signature';
import { fmsCreateBody } from '@/features/requests/to-owner/model/samples';
import { rqWrites } from '@/features/requests/to-owner/writes';

import { perState, type State } from '../area';
import { filesOf } from '../core/files';
import { idOf, personOf } from '../people';
import { conference } from '../rq/conference';
import { everyAsked, fileNew } from '../rq/family';
import { monthAt } from '../sampleTime';
import type { AreaWrites } from './sample';

const [OWNER, LAYLA] = [1000, 1001];

const ITEM = 'CRD-S5';
/** For the next month, which is open on the last day of this one and on the day after. */
const samplesOf = (state: State, pieces: number) =>
  fmsCreateBody({ brand_id: 'b-cardeva', month: monthAt(state, 1), qtys: { [ITEM]: pieces }, order: [ITEM] }, '');

/** With a file, which has another id each time. */
function conferenceFor(state: State, amount_iqd: number) {
  const [id, day] = [randomUUID(), `${monthAt(state)}-28`];
  const file = { id, owner: idOf(LAYLA), purpose: 'document', mime: 'application/pdf', size: 1, readers: [] };
  filesOf(state).set(id, { ...file, bytes: Buffer.from('x'), complete: true });
  const typed = { brand_id: 'b-cardeva', title: 'Cardiology days', place: undefined, note: undefined };
  return rqWrites.conference({ ...typed, starts_on: day, ends_on: day, amount_iqd, file_ids: [id] }, [file]);
}

const ids = perState(() => ({ next: 7000 }));
/** A conference that waits for the owner. */
function asked(state: State) {
  const ref = String(ids(state).next++);
  const day = `${monthAt(state)}-28`;
  const body = { brand_id: 'b-cardeva', title: 'Cardiology days', starts_on: day, ends_on: day, amount_iqd: 500_000 };
  const { id } = fileNew(state, conference, () => ref, personOf(state, LAYLA), { client_ref: ref, ...body });
  return {
    path: `/rq/conf/${id}`,
    status: async () => everyAsked(state).flatMap((each) => (each.id === id ? each.status : [])),
  };
}

export const requests: AreaWrites = {
  samples: {
    'POST /rq/:kind': {
      who: LAYLA,
      make(n, state) {
        const file = (total: number) =>
          n % 2 === 0 ? rqWrites.samples(samplesOf(state, total)) : conferenceFor(state, total);
        const shown = async () =>
          listOf(recordOf(await realReadPorts.request('GET', '/rq/me'))['mine'], (item) => recordOf(item)['total']);
        return { first: file(300), corrected: file(30), again: () => file(300), shown, words: [300, 30] };
      },
    },
    'POST /rq/:kind/:id/decide': {
      who: OWNER,
      make(_, state) {
        const { path, status } = asked(state);
        return {
          first: rqWrites.decide(path, { approve: true }),
          corrected: rqWrites.decide(path, { approve: false }),
          shown: status,
          words: ['approved', 'rejected'],
        };
      },
    },
    'POST /rq/:kind/:id/withdraw': {
      who: LAYLA,
      make(_, state) {
        const { path, status } = asked(state);
        const write = rqWrites.withdraw(path);
        return { first: write, corrected: write, shown: status, words: ['withdrawn', 'withdrawn'] };
      },
    },
    'POST /hr/signature': {
      who: OWNER,
      make(n) {
        const draw = (end: number) =>
          signatureWrite({
            source: 'drawn',
            strokes: [
              [10, 20, end, 22],
              [30, 40],
            ],
            width: 320,
            height: 180,
          });
        const ends = [100 + n, 200 + n] as const;
        async function shown(): Promise<unknown[]> {
          const saved = await readSignature();
          const svg = saved && saved !== 'unknown' ? atob(saved.uri.replace(/.*,/, '')) : '';
          return [Number(/L(\d+)/.exec(svg)?.[1])];
        }
        return { first: draw(ends[0]), corrected: draw(ends[1]), shown, words: ends };
      },
    },
  },
  others: {
    'POST /team-requests/:id/voice-note/intent': 'a file that something else is made of',
    'POST /team-requests/:id/voice-note': 'a request has one note: a second one takes its place',
  },
};
