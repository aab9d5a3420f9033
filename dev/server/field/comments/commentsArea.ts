import { randomUUID } from 'node:crypto';

import { trimmedOf } from '../../../../src/core/feature/parse';
import { isRealDate } from '../../../../src/core/format/days';
import type { Area, State } from '../../area';
import type { Visit } from '../../company/records';
import { visitById } from '../../company/visits';
import { once } from '../../http/once';
import { refuse } from '../../http/refuse';
import { served } from '../../http/served';
import type { Person } from '../../people';
import { invalid, textIn } from '../clients/listing';
import { fieldRoute, languageOf, seesWorkOf } from '../fieldRoute';
import { addComment, remind, threadBody, threadOf, threadsOf } from './threads';

const MOST_CHARS = 2000;
const MOST_NOTE_CHARS = 1000;
const MARKS = new Set(['good', 'follow_up', 'problem']);

/** Its representative and those above may read under a visit. For anybody else there is none. */
function visitFor(state: State, caller: Person, id: unknown): Visit {
  const visit = visitById(state, String(id));
  return visit && seesWorkOf(state, caller, visit.rep_id) ? visit : refuse(404, 'not_found');
}

function visitAsked(state: State, caller: Person, query: URLSearchParams): Visit {
  const [mark, thread] = [query.get('mark'), query.get('thread')];
  const all = [...threadsOf(state).values()];
  if (mark) return visitFor(state, caller, all.find(({ marks }) => marks.get(caller.id)?.id === mark)?.visit_id);
  if (thread) return visitFor(state, caller, all.find(({ id }) => id === thread)?.visit_id);
  return visitFor(state, caller, query.get('visit_id'));
}

export const commentsArea: Area = {
  name: 'field',
  routes: [
    fieldRoute('GET', '/field/visit-comments', ({ state, query, headers, caller: { person } }) => ({
      body: threadBody(state, visitAsked(state, person, query), person, languageOf({ headers })),
    })),
    fieldRoute('POST', '/field/visit-comments', ({ state, body, headers, caller: { person } }) => {
      const [visit, text] = [visitFor(state, person, body['visit_id']), textIn(body, 'body', 1, MOST_CHARS)];
      once(state, person, body['client_uuid'], () => addComment(state, visit, person, text));
      return { body: threadBody(state, visit, person, languageOf({ headers })) };
    }),
    fieldRoute('PUT', '/field/visit-marks', ({ state, body, caller: { person } }) => {
      const visit = visitFor(state, person, body['visit_id']);
      if (person.id === visit.rep_id) refuse(403, 'forbidden');
      const [mark, note, day] = [trimmedOf(body['mark']), trimmedOf(body['note']), trimmedOf(body['remind_on'])];
      if (mark && !MARKS.has(mark)) invalid('mark');
      if (note && note.length > MOST_NOTE_CHARS) invalid('note');
      if (day && !isRealDate(day)) invalid('remind_on');
      const { marks } = threadOf(state, visit);
      const my_mark = { id: marks.get(person.id)?.id ?? randomUUID(), mark, note, remind_on: day };
      marks.set(person.id, my_mark);
      return { body: { my_mark } };
    }),
  ].map((route) => served('field.visits', route)),
  // nothing runs on a timer: a reminder falls due when the phone next asks what is new
  bootstrap(person, state) {
    remind(state, person);
    return {};
  },
};
