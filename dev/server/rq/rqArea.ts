/*
 * Answers the /rq routes for the four kinds of requests and connects them to the shared steps of
 * filing, finding, deciding and withdrawing. A route picks the kind by its path segment, finds the
 * request on behalf of the signed-in person and hands both on; the rules of a kind stay in its own
 * module. Fixed paths such as /rq/inc/check stand before the pattern /rq/:kind/:id, which they fit
 * as well.
 */
import { randomUUID } from 'node:crypto';

import type { Area, State } from '../area';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { isOwner } from '../people';
import { bonus, impactOf } from './bonus';
import { conference } from './conference';
import { type Kind, decideAsked, detailOf, everyAsked, fileNew, find, mayAsk, rowOf, withdrawAsked } from './family';
import { fms } from './fms';
import { checkQuarter, incentive, memberOf } from './incentive';
import { paperOf } from './paper';
import { seedRq } from './rqSamples';

const KINDS: readonly Kind[] = [fms, incentive, conference, bonus];
/**
 * The path is the short name in the address, such as inc, not the kind's own name; an unknown one
 * ends in a 404.
 */
const kindOf = (path: string): Kind => KINDS.find((kind) => kind.path === path) ?? refuse(404, 'not_found');

/**
 * Returns a function, so the id is made when fileNew calls for it. The number counts requests of
 * all kinds together: with the ten seeded ones the next is 110. It stays unique as long as
 * requests are kept and not removed.
 */
const newId = (state: State, kind: Kind) => () =>
  kind === conference ? randomUUID() : String(100 + everyAsked(state).length);

/** What country managers ask the owner for, online. */
export const rqArea: Area = {
  name: 'rq',
  assumed: {
    names: ['/rq/:kind', '/rq/:kind/options', '/rq/:kind/:id', '/rq/:kind/:id/decide', '/rq/:kind/:id/withdraw'],
  },
  routes: [
    signedIn('GET', '/rq/me', ({ state, caller: { person } }) => {
      // Both lists come from this one reading. Waiting holds everyone's pending requests but is
      // empty for anyone except the owner, while mine goes by who asked, whatever the status.
      const all = everyAsked(state);
      const may = mayAsk(person);
      return {
        body: {
          can_fms: may,
          can_incentive: may,
          can_conference: may,
          is_owner: isOwner(person),
          waiting: isOwner(person)
            ? all.filter(({ status }) => status === 'pending').map((asked) => rowOf(state, asked))
            : [],
          mine: all.filter(({ by }) => by === person.id).map((asked) => rowOf(state, asked)),
        },
      };
    }),
    signedIn('GET', '/rq/inc/check', ({ state, query }) => ({
      body: checkQuarter(state, query.get('brand') ?? '', query.get('year'), query.get('q')),
    })),
    signedIn('GET', '/rq/:kind/options', ({ state, caller: { person } }, { kind }) =>
      mayAsk(person) ? { body: kindOf(kind).options?.(state, person) } : refuse(403, 'forbidden'),
    ),
    signedIn('GET', '/rq/inc/:id/person/:employee', ({ state, caller: { person } }, { id, employee }) => ({
      body: memberOf(state, find(state, 'inc', id, person).facts, employee),
    })),
    signedIn('GET', '/rq/bonus/:id/impact', ({ state, caller: { person } }, { id }) => ({
      body: impactOf(state, find(state, 'bonus', id, person)),
    })),
    signedIn('GET', '/rq/:kind/:id/paper', ({ state, caller: { person } }, { kind, id }) => ({
      body: paperOf(state, find(state, kind, id, person), person),
    })),
    signedIn('GET', '/rq/:kind/:id', ({ state, caller: { person } }, { kind, id }) => ({
      body: detailOf(state, find(state, kind, id, person), person),
    })),
    signedIn('POST', '/rq/:kind', ({ state, body, caller: { person } }, { kind: path }) => {
      // Looked up before anything is filed, so an unknown kind leaves no trace.
      const kind = kindOf(path);
      return { body: { id: fileNew(state, kind, newId(state, kind), person, body).id } };
    }),
    signedIn('POST', '/rq/:kind/:id/decide', ({ state, body, caller: { person } }, { kind, id }) => {
      decideAsked(state, find(state, kind, id, person), person, body);
      return { body: { id } };
    }),
    signedIn('POST', '/rq/:kind/:id/withdraw', ({ state, caller: { person } }, { kind, id }) => {
      withdrawAsked(state, find(state, kind, id, person), person);
      return { body: { id } };
    }),
  ],
  seed: seedRq,
  controls: {
    /** The owner decides elsewhere: {kind, id, approve, …}. */
    decide(state, { kind, id, ...body }) {
      // There is no signed-in caller here, so the first owner found acts as one. The decision
      // takes the same find and decideAsked as the route and meets the same refusals.
      const owner = [...state.people.values()].find(isOwner);
      if (!owner) throw new Error('there is no owner');
      return decideAsked(state, find(state, String(kind), String(id), owner), owner, body);
    },
  },
};
