import { randomUUID } from 'node:crypto';

import { addDays } from '@/core/format/days';
import { filingWrite } from '@/features/design/behalf/filingWrite';
import { campaignVoiceBase, requestVoiceBase, studioVoiceBase } from '@/features/design/desk/apiPaths';
import { realDesignSource, realStudioSource } from '@/features/design/desk/designSource';
import { emptyBoost, emptyItem } from '@/features/design/plans/boostRules';
import { boostWrite, campaignWrite } from '@/features/design/plans/planWrites';
import { readyPostWrite } from '@/features/design/ready/readyPostWrite';
import {
  approve,
  cancelRequest,
  editRequest,
  repickDate,
  requestRevision,
} from '@/features/design/request/requestActions';
import { studioWrites } from '@/features/design/studio/studioWrites';
import { files } from '@/platform/files/files';
import { voiceNoteRemoval, voiceNoteWrite } from '@/ui/voice/voiceNote';

import type { State } from '../area';
import { CATEGORIES } from '../design/catalogue';
import { deliveryDays } from '../design/deliveryDays';
import { addRequest, type DesignRequest, designRequestsOf } from '../design/designRequest';
import { boostsOf, plansOf } from '../design/planRecords';
import { productsOfBrand } from '../design/rights';
import { CARDEVA, idOf, personOf } from '../people';
import { dayAt, isoAt, monthAt } from '../sampleTime';
import type { AreaWrites } from './sample';

const [DINA, MARYAM] = [1025, 1045];
const source = realDesignSource;
const BRIEF = 'A poster for the pharmacies';
const OTHER = CATEGORIES.find(({ code }) => code === 'other')!;

const requestOf = (state: State, given: Partial<DesignRequest>) =>
  addRequest(state, {
    requester: personOf(state, DINA),
    brand: CARDEVA,
    category: OTHER,
    description: BRIEF,
    askedDay: null,
    ...given,
  });

function picked(name: string, mime: string) {
  files.write(`cache/${name}`, new Uint8Array(40));
  return { uri: files.uri(`cache/${name}`), name, mime, size: 40, key: name, seconds: 1 };
}

function freeDays(state: State, who: number): string[] {
  const { refusalOf } = deliveryDays(state, personOf(state, who));
  return Array.from({ length: 60 }, (_, shift) => addDays(dayAt(state), shift)).filter(
    (day) => !refusalOf(day, OTHER.min_lead_days),
  );
}

type Write = ReturnType<typeof approve>;

/** What is done to one request. */
const step = (
  who: number,
  given: Partial<DesignRequest>,
  write: (id: string, state: State) => readonly [first: Write, corrected: Write],
  shown: (request: DesignRequest) => readonly unknown[],
  words: readonly [unknown, unknown],
) => ({
  who,
  make(_: number, state: State) {
    const request = requestOf(state, structuredClone(given));
    const [first, corrected] = write(request.id, state);
    return { first, corrected, shown: async () => shown(request), words };
  },
});
const twice = (write: Write) => [write, write] as const;
const statusOf = ({ status }: DesignRequest) => [status];
const voiceOf = ({ voice }: { readonly voice: string | null }) => [voice ? 'note' : 'none'];
const note = () => picked('note.m4a', 'audio/mp4');
const studio = (id: string) => studioWrites(realStudioSource, id);

export const design: AreaWrites = {
  samples: {
    'PATCH /design/requests/:id': step(
      DINA,
      {},
      (id) => {
        const edit = (description: string) => editRequest(source, id, { description, field_values: null, add: {} });
        return [edit('A poster for doctors'), edit('Two posters for doctors')];
      },
      ({ description }) => [description],
      ['A poster for doctors', 'Two posters for doctors'],
    ),
    'POST /design/requests/:id/approve': step(
      DINA,
      { status: 'delivered' },
      (id) => twice(approve(source, id)),
      statusOf,
      ['closed', 'closed'],
    ),
    'POST /design/requests/:id/revision': step(
      DINA,
      { status: 'delivered' },
      (id) => [requestRevision(source, id, 'Larger letters', []), requestRevision(source, id, 'Smaller letters', [])],
      ({ revisions }) => revisions.map(({ body }) => body),
      ['Larger letters', 'Smaller letters'],
    ),
    'POST /design/requests/:id/cancel': step(DINA, {}, (id) => twice(cancelRequest(source, id, '')), statusOf, [
      'cancelled',
      'cancelled',
    ]),
    'POST /design/requests/:id/repick': {
      who: DINA,
      make(_, state) {
        const request = requestOf(state, { status: 'needs_new_date' });
        const [first = '', corrected = ''] = freeDays(state, DINA);
        return {
          first: repickDate(source, request.id, first),
          corrected: repickDate(source, request.id, corrected),
          shown: async () => [request.askedDay],
          words: [first, corrected],
        };
      },
    },
    'POST /design/requests/:id/voice-note': step(
      DINA,
      {},
      (id) => twice(voiceNoteWrite(source.write, requestVoiceBase(id), note())),
      voiceOf,
      ['note', 'note'],
    ),
    'DELETE /design/requests/:id/voice-note': step(
      DINA,
      { voice: 'a file' },
      (id) => twice(voiceNoteRemoval(source.write, requestVoiceBase(id))),
      voiceOf,
      ['none', 'none'],
    ),
    'POST /design/ready-posts': {
      who: DINA,
      make(n, state) {
        // nobody makes two in five seconds
        for (const post of designRequestsOf(state)) Object.assign(post, { createdAt: isoAt(state, -1, '10:00') });
        const descriptions = [`Post ${n}`, `Post ${n} for doctors`] as const;
        const links = [`https://tarvo.example/${n}`];
        const file = (description: string) =>
          readyPostWrite(source, {
            brand_id: CARDEVA.id,
            description,
            publish_date: dayAt(state, 2),
            files: [],
            links,
            publish_as: 'post',
          });
        return {
          first: file(descriptions[0]),
          corrected: file(descriptions[1]),
          shown: async () => designRequestsOf(state).map(({ description }) => description),
          words: descriptions,
        };
      },
    },
    'POST /design/campaigns': {
      who: DINA,
      make(n, state) {
        const month = monthAt(state, 2);
        const productIds = productsOfBrand(CARDEVA)
          .slice(0, 1)
          .map(({ id }) => id);
        const notes = [`Plan ${n}`, `Plan ${n} for doctors`] as const;
        const plan = (words: string) =>
          campaignWrite(source, { brandId: CARDEVA.id, month, productIds, perWeek: 1, notes: words, boost: '' }, null);
        const shown = async () =>
          plansOf(state).flatMap((each) => (each.brand === CARDEVA && each.month === month ? [each.notes] : []));
        return { first: plan(notes[0]), corrected: plan(notes[1]), shown, words: notes };
      },
    },
    'POST /design/campaigns/:id/voice-note': {
      who: DINA,
      make(_, state) {
        const plan = plansOf(state).find(({ brand }) => brand === CARDEVA)!;
        plan.voice = null;
        const write = voiceNoteWrite(source.write, campaignVoiceBase(plan.id), note());
        return { first: write, corrected: write, shown: async () => voiceOf(plan), words: ['note', 'note'] };
      },
    },
    'POST /design/boosts': {
      who: DINA,
      make(n, state) {
        const data = { month: monthAt(state), boosts: [], brands: [], posts: [], campaigns: [] };
        const link = { source: 'link', url: `https://tarvo.example/${n}` } as const;
        // another copy of it each time, as the phone's picker makes them
        const picture = () => ({ source: 'image', image: picked(`${randomUUID()}.jpg`, 'image/jpeg') }) as const;
        const boost = (amount: string) => {
          const items = [{ ...emptyItem('a'), ...(n % 2 === 0 ? link : picture()), amount }];
          const draft = { ...emptyBoost('a'), brandId: CARDEVA.id, items, duration: '3d' } as const;
          return boostWrite(source, draft, data, new Map());
        };
        const shown = async () => boostsOf(state).flatMap((each) => (each.by.no === DINA ? each.dollars : []));
        return { first: boost('5'), corrected: boost('7'), again: () => boost('5'), shown, words: [5, 7] };
      },
    },
    'POST /design/studio/requests': {
      who: MARYAM,
      make(n, state) {
        const words = [`${BRIEF} ${n}`, `${BRIEF} and doctors ${n}`] as const;
        const due_date = freeDays(state, MARYAM)[n] ?? '';
        const file = (notes: string) =>
          filingWrite(realStudioSource, {
            on_behalf_of: idOf(DINA),
            brand_id: CARDEVA.id,
            kind: 'design',
            type: OTHER.code,
            notes,
            due_date,
            details: { product_ids: [], brand_level: true },
          });
        const shown = async () => designRequestsOf(state).map(({ description }) => description);
        return { first: file(words[0]), corrected: file(words[1]), shown, words };
      },
    },
    'POST /design/studio/requests/:id/accept': step(
      MARYAM,
      {},
      (id, state) => [studio(id).accept(dayAt(state, 3), 'By noon'), studio(id).accept(dayAt(state, 3), 'By evening')],
      ({ acceptNote }) => [acceptNote],
      ['By noon', 'By evening'],
    ),
    'POST /design/studio/requests/:id/versions': step(
      MARYAM,
      { status: 'accepted' },
      (id) => {
        const deliver = (message: string) =>
          studio(id).newVersion(1, [picked(`${id}.pdf`, 'application/pdf')], message, () => undefined);
        return [deliver('In blue'), deliver('In green')];
      },
      ({ versions }) => versions.map(({ message }) => message),
      ['In blue', 'In green'],
    ),
    'POST /design/studio/requests/:id/deliver': step(
      MARYAM,
      { status: 'accepted', versions: [{ no: 1, at: '', files: [], message: null, announced: false }] },
      (id) => twice(studio(id).deliver(1)),
      statusOf,
      ['delivered', 'delivered'],
    ),
    'POST /design/studio/requests/:id/done': step(
      MARYAM,
      { kind: 'ready' },
      (id) => twice(studio(id).markDone()),
      statusOf,
      ['posted', 'posted'],
    ),
    'POST /design/studio/requests/:id/print': step(
      MARYAM,
      { kind: 'print', status: 'accepted' },
      (id) => twice(studio(id).printSent()),
      statusOf,
      ['sent_to_print', 'sent_to_print'],
    ),
    'POST /design/studio/requests/:id/voice-note': step(
      MARYAM,
      {},
      (id) => twice(voiceNoteWrite(realStudioSource.write, studioVoiceBase(id), note())),
      voiceOf,
      ['note', 'note'],
    ),
    'DELETE /design/studio/requests/:id/voice-note': step(
      MARYAM,
      { voice: 'a file' },
      (id) => twice(voiceNoteRemoval(realStudioSource.write, studioVoiceBase(id))),
      voiceOf,
      ['none', 'none'],
    ),
  },
  others: {
    'POST /design/requests/:id/voice-note/intent': 'a place for a file',
    'POST /design/ready-posts/intent': 'a place for a file',
    'POST /design/campaigns/:id/voice-note/intent': 'a place for a file',
    'POST /design/boosts/intent': 'a place for a file',
    'POST /design/studio/requests/:id/voice-note/intent': 'a place for a file',
  },
};
