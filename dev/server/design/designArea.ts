/*
 * Joins the design routes, mutations, sample data and capabilities into one area of the server,
 * with controls that play the studio's part by hand. The controls change the same stored requests
 * and boosts that the routes read, so their effect shows in the next answer.
 */
import { textOf } from '@/core/feature/parse';

import type { Area, State } from '../area';
import { nowOf, workdayFrom } from '../company/calendar';
import { refuse } from '../http/refuse';
import { dayAt } from '../sampleTime';
import { boostRoutes } from './boostRoutes';
import { PLACES_A_DAY } from './deliveryDays';
import { addComment, type DesignRequest, designRequestsOf, move, tell } from './designRequest';
import { addFiller, seedDesign } from './designSamples';
import { createComment, createRequest } from './fileRequest';
import { boostsOf } from './planRecords';
import { planRoutes } from './planRoutes';
import { readyRoutes } from './readyRoutes';
import { requesterRoutes } from './requesterRoutes';
import { designCapabilities } from './rights';
import { studioRoutes } from './studioRoutes';

/**
 * Searches everybody's requests without a check of rights, unlike requestFor, as a control has no
 * caller to check.
 */
const named = (state: State, id: unknown) =>
  designRequestsOf(state).find((request) => request.id === id) ?? refuse(404, 'not_found');

/**
 * Replaces the requester and category objects by their number and code; the other fields pass as
 * they are.
 */
const listed = ({ requester, category, ...request }: DesignRequest) => ({
  ...request,
  requester: requester.no,
  category: category.code,
});

/** Design requests, ready posts, plans and boosts, and the studio that works on them. */
export const designArea: Area = {
  name: 'design',
  assumed: {
    names: [
      '/design/overview',
      '/design/catalog',
      '/design/requests',
      '/design/requests/:id/comments',
      '/design/campaigns',
      '/design/boosts*',
    ],
    fields: [
      '/design/studio/requesters',
      '/design/studio/print-types',
      '/design/studio/requests/:id/*',
      '!/design/studio/requests/:id/voice-note*',
    ],
  },
  capabilities: designCapabilities,
  routes: [...requesterRoutes, ...readyRoutes, ...planRoutes, ...boostRoutes, ...studioRoutes],
  mutations: { 'design_request.create': createRequest, 'design_comment.create': createComment },
  seed: seedDesign,
  controls: {
    // Given no kind, move changes the status without telling the requester.
    askNewDate: (state, { id }) => move(state, named(state, id), 'needs_new_date'),
    // Sets hasNewReply and tells the requester itself, since addComment only stores the text.
    reply(state, { id, body }) {
      const request = named(state, id);
      addComment(state, request, 'studio', textOf(body));
      request.hasNewReply = true;
      tell(state, request, 'design.replied');
    },
    // Adds a whole day's places on top of those already booked, so the day is full whatever it
    // held before.
    fillDay(state, { day }) {
      for (let place = 0; place < PLACES_A_DAY; place++) addFiller(state, String(day));
    },
    /** `count` more requests in the studio's queue. */
    fill(state, { count }) {
      // Starts 61 days ahead, past the 60 that deliveryDays looks at, so a longer queue does not
      // use up the days on offer.
      for (let made = 0; made < Number(count); made++) addFiller(state, workdayFrom(dayAt(state, 61 + made)));
    },
    /** Without a reason it has gone live; with one it is returned. */
    finishBoost(state, { id, reason }) {
      const boost = boostsOf(state).find((each) => each.id === id) ?? refuse(404, 'not_found');
      Object.assign(boost, reason ? { state: 'returned', reason } : { state: 'done', liveAt: nowOf(state) });
    },
    requests: (state) => designRequestsOf(state).map(listed),
  },
};
