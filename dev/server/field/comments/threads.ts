import { randomUUID } from 'node:crypto';

import { addDays } from '../../../../src/core/format/days';
import { type Json, perState, type State } from '../../area';
import { firstDayOf, instantOn, nowOf } from '../../company/calendar';
import { clientOf } from '../../company/clients';
import type { Visit } from '../../company/records';
import { visitById } from '../../company/visits';
import { notify } from '../../inbox/notify';
import { above, idOf, type Person, personOf, type Words } from '../../people';
import { dayAt } from '../../sampleTime';

// What managers and representatives write under a visit, and the marks that managers put on it for themselves.

interface Comment {
  readonly id: string;
  readonly author: string;
  readonly at: string;
  readonly body: string;
}

export interface Mark {
  readonly id: string;
  readonly mark: string | null;
  readonly note: string | null;
  readonly remind_on: string | null;
}

interface Thread {
  readonly id: string;
  readonly visit_id: string;
  readonly comments: Comment[];
  /** By the id of the manager whose it is. */
  readonly marks: Map<string, Mark>;
}

const SAMPLE_ID = 'd0000000-0000-4000-8000-000000000001';

/** By visit. Omar and Sara have talked about one of hers. */
export const threadsOf = perState((state) => {
  const said = (minutes: number, author: number, body: string): Comment => ({
    id: `${SAMPLE_ID}-${minutes}`,
    author: idOf(author),
    at: instantOn(addDays(firstDayOf(state), -2), minutes),
    body,
  });
  const comments = [
    said(1000, 1002, 'زيارة قصيرة. شنو كالولج عن الطلبية؟'),
    said(1012, 1003, 'عدهم بعد كمية، ويطلبون باجر.'),
  ];
  const thread: Thread = { id: SAMPLE_ID, visit_id: 'v-1003-2', comments, marks: new Map() };
  return new Map<string, Thread>([[thread.visit_id, thread]]);
});

export function threadOf(state: State, { id: visit_id }: Visit): Thread {
  const thread = threadsOf(state).get(visit_id) ?? { id: randomUUID(), visit_id, comments: [], marks: new Map() };
  threadsOf(state).set(visit_id, thread);
  return thread;
}

/** For the lists of visits: how much was said, and the viewer's own mark. */
export function talkOf(state: State, { id }: Visit, viewer: Person): Json {
  const thread = threadsOf(state).get(id);
  return { comments_n: thread?.comments.length ?? 0, my_mark: thread?.marks.get(viewer.id)?.mark ?? null };
}

const whoIs = ({ id, name, role }: Person) => ({ employee_id: id, name: name.en, name_ar: name.ar, role_code: role });

export function threadBody(state: State, visit: Visit, viewer: Person, language: 'ar' | 'en'): Json {
  const { id, comments, marks } = threadOf(state, visit);
  const client = clientOf(state, visit.client_id);
  return {
    thread_id: comments.length > 0 ? id : null,
    source: visit.source,
    visit_id: visit.id,
    date: visit.business_day,
    client_name: (language === 'ar' ? client?.arabic_name : null) ?? client?.name ?? null,
    start_at: visit.started_at,
    rep: whoIs(personOf(state, visit.rep_id)),
    comments: comments.map(({ id: comment, author, at, body }) => ({
      id: comment,
      body,
      at,
      mine: author === viewer.id,
      is_rep: author === visit.rep_id,
      author: whoIs(personOf(state, author)),
    })),
    can_mark: viewer.id !== visit.rep_id,
    my_mark: marks.get(viewer.id) ?? null,
  };
}

const aboutVisit = (state: State, visit: Visit, ar: string, en: string): Words => {
  const client = clientOf(state, visit.client_id);
  return { ar: `${ar}: ${client?.arabic_name ?? client?.name}`, en: `${en}: ${client?.name}` };
};

/** The representative hears of a manager's comment, and of an answer whoever has written there; at first, the manager. */
export function addComment(state: State, visit: Visit, author: Person, body: string): void {
  const { id, comments } = threadOf(state, visit);
  const talking = new Set([visit.rep_id, ...comments.map((comment) => comment.author)]);
  comments.push({ id: randomUUID(), author: author.id, at: nowOf(state), body });
  talking.delete(author.id);
  const manager = above(state.people, author)[0];
  const { ar, en } = author.name;
  for (const employee of talking.size > 0 ? talking : manager ? [manager.id] : [])
    notify(state, employee, {
      kind: 'field.visit_comment',
      category: 'field',
      entity_ref: `visit_comment:${id}`,
      params: { text: aboutVisit(state, visit, `تعليق من ${ar}`, `Comment from ${en}`) },
    });
}

const remindedOf = perState(() => new Set<string>());

/** The reminders whose day has come, once each. */
export function remind(state: State, { id: employee }: Person): void {
  for (const { visit_id, marks } of threadsOf(state).values()) {
    const mark = marks.get(employee);
    const key = `${mark?.id}/${mark?.remind_on}`;
    if (!mark?.remind_on || mark.remind_on > dayAt(state) || remindedOf(state).has(key)) continue;
    remindedOf(state).add(key);
    const visit = visitById(state, visit_id);
    if (!visit) continue;
    notify(state, employee, {
      kind: 'field.visit_reminder',
      category: 'field',
      entity_ref: `visit_mark:${mark.id}`,
      params: { text: aboutVisit(state, visit, 'تذكير بزيارة', 'Reminder of a visit') },
    });
  }
}
