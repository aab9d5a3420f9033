/*
 * Serves the requester's side of design requests: lists, catalogue, detail, comments and the
 * changes a requester may make. Routes are built with desk, which settles in whose name the call
 * is made before a handler runs. Changes go through action, which finds the request, tests its
 * status, lets a handler alter it in place and answers with the fresh row. The handlers finish
 * their own checks before they write to the request, and that order has to stay.
 */
import { isDeepStrictEqual } from 'node:util';

import { isRecord, textOf, trimmedOf } from '@/core/feature/parse';

import { nowOf, within } from '../company/calendar';
import { designPoolOf } from '../company/designPool';
import { refuse } from '../http/refuse';
import { isWaiting, publish, requestsOf } from '../requests/request';
import { dayAt } from '../sampleTime';
import { answerFaults, CATEGORIES } from './catalogue';
import { deliveryDays } from './deliveryDays';
import { attached, voiceRoutes } from './designFiles';
import {
  addComment,
  type DesignRequest,
  designRequestsOf,
  dueDay,
  expectStatus,
  isOpen,
  maySee,
  move,
  requestFor,
  ROUNDS,
} from './designRequest';
import { demand, faults, lengthFault } from './faults';
import { demandDay, fieldFiles } from './fileRequest';
import { commentView, detailView, rowView } from './requesterViews';
import { brandsOf, type DeskAsk, productsOfBrand, routeOf } from './rights';

const desk = routeOf('design.requests');

/**
 * Filters by what the person may see, then sorts newest first by comparing createdAt as text with
 * the arguments swapped.
 */
const rowsFor = ({ state, person }: DeskAsk) =>
  designRequestsOf(state)
    .filter((request) => maySee(state, person, request))
    .toSorted((a, b) => b.createdAt.localeCompare(a.createdAt));

function overview(ask: DeskAsk) {
  const { state, person } = ask;
  const open = rowsFor(ask).filter(isOpen);
  // rowView fills needs_you only for the requester, so these are a subset of own and the
  // subtraction below cannot go negative. With 5 own open requests of which 2 wait for an answer,
  // the result is open 3 and needs_you 2.
  const waiting = open.filter((request) => rowView(request, person).needs_you).length;
  const own = open.filter(({ requester }) => requester === person).length;
  // The window runs from today to six days ahead, and it counts the whole visible list, not just
  // the person's own requests.
  const due = open.filter((request) =>
    within(dueDay(request) ?? '', { from: dayAt(state), to: dayAt(state, 6) }),
  ).length;
  // The team figures go to the manager of the design pool alone; anyone else gets null there.
  return {
    account: { name: person.name, brands: brandsOf(state, person) },
    mine: { open: own - waiting, needs_you: waiting },
    team: designPoolOf(state).manager === person.id ? { open: open.length, due_this_week: due } : null,
  };
}

function catalog({ state, person, query }: DeskAsk) {
  // Both the earliest day per category and the calendar are worked out for this person, so two
  // people may get different answers.
  const { earliest, calendar } = deliveryDays(state, person);
  const categories = CATEGORIES.map(({ code, label, min_lead_days, fields }) => ({
    code,
    label,
    min_lead_days,
    field_schema: { fields },
    earliest: earliest(min_lead_days),
  }));
  // Without a brand the answer stops at the categories. With one, the brand must be among the
  // person's own, or the answer is 404.
  if (!query.has('brand_id')) return { categories };
  const brand = brandsOf(state, person).find(({ id }) => id === query.get('brand_id')) ?? refuse(404, 'not_found');
  return { categories, calendar, products: productsOfBrand(brand) };
}

/** A change to one's own request, in one of these statuses. */
const action = (
  method: string,
  tail: string,
  statuses: string[],
  apply: (ask: DeskAsk, request: DesignRequest) => void,
) =>
  desk(method, `/design/requests/:id${tail}`, (ask, id) => {
    const request = requestFor(ask.state, ask.person, id);
    // Tested before apply, so a handler can rely on the status being one of those listed with its
    // route.
    expectStatus(request, ...statuses);
    apply(ask, request);
    return { request: rowView(request, ask.person) };
  });

/**
 * Rounds belong to the kind 'design' alone and run out at ROUNDS. That is settled before the text
 * is looked at, so a request without rounds left gets the 409 even when the body is faulty too.
 */
function revise({ state, person, body }: DeskAsk, request: DesignRequest): void {
  if (request.revisions.length >= ROUNDS || request.kind !== 'design')
    refuse(409, 'conflict', { reason: 'no_rounds_left', status: request.status });
  demand(faults({ body: lengthFault(body['body'], 5, 4000) }));
  // push returns the new length, which is the number of this round: with one revision already
  // there, round becomes 2. The same comment object that addComment returns is kept as the
  // revision, and attached runs before addComment because it is an argument.
  const round = request.revisions.push(
    addComment(
      state,
      request,
      person.id,
      trimmedOf(body['body']),
      attached(state, person, body['attachments'], 'attachments', 'change'),
    ),
  );
  move(state, request, 'revision_requested', 'design.revision.requested', { round, total: ROUNDS });
}

function edit({ state, person, body }: DeskAsk, request: DesignRequest): void {
  const description = textOf(body['description']) ?? request.description;
  // The answers are replaced as a whole, not merged; a body without them keeps the very same
  // object, which the check below relies on.
  const values = isRecord(body['field_values']) ? body['field_values'] : request.values;
  // Files the request already has are dropped by id, so sending them again is no change. With a
  // and b on the request and b and c sent, only c is added.
  const added = fieldFiles(state, person, body['attachments']).filter(
    ({ id }) => !request.files.some((file) => file.id === id),
  );
  if (description === request.description && isDeepStrictEqual(values, request.values) && added.length === 0)
    refuse(409, 'conflict', { reason: 'nothing_changed', status: request.status });
  // Answers are checked only if the body brought them; comparing by identity tells the two cases
  // apart.
  demand(
    faults({ description: lengthFault(description, 10, 4000) }),
    values === request.values ? [] : answerFaults(request.category, values, 'field_values'),
  );
  Object.assign(request, { description, values, files: [...request.files, ...added] });
}

function cancel({ state }: DeskAsk, request: DesignRequest): void {
  // The manager's approval is kept under the request's own id. If it still waits, it is published
  // as withdrawn with the next version number, or it would go on waiting for a request that is
  // cancelled.
  const approval = requestsOf(state).get(request.id);
  if (approval && isWaiting(approval))
    publish(state, { ...approval, status: 'withdrawn', decided_at: nowOf(state), version: approval.version + 1 });
  move(state, request, 'cancelled');
}

export const stillOpen = (request: DesignRequest): DesignRequest =>
  isOpen(request) ? request : refuse(409, 'not_open', { reason: 'not_open', status: request.status });

export const requesterRoutes = [
  desk('GET', '/design/overview', overview),
  desk('GET', '/design/catalog', catalog),
  desk('GET', '/design/requests', (ask) => ({ items: rowsFor(ask).map((request) => rowView(request, ask.person)) })),
  desk('GET', '/design/requests/:id', (ask, id) =>
    detailView(ask, requestFor(ask.state, ask.person, id, { reads: true })),
  ),
  desk('GET', '/design/requests/:id/comments', (ask, id) => {
    const request = requestFor(ask.state, ask.person, id, { reads: true });
    // Reading the comments has an effect: it clears the reply flag, so needs_you no longer says
    // 'reply'. A colleague who reads them leaves the flag alone.
    if (request.requester === ask.person) request.hasNewReply = false;
    return { items: request.comments.map((comment) => commentView(ask, request, comment)) };
  }),
  action('PATCH', '', ['submitted'], edit),
  action('POST', '/approve', ['delivered'], ({ state }, request) => move(state, request, 'closed')),
  action('POST', '/revision', ['delivered', 'completed'], revise),
  action('POST', '/cancel', ['pending_cm', 'submitted', 'needs_new_date'], cancel),
  action('POST', '/repick', ['needs_new_date'], ({ state, person, body }, request) => {
    // demandDay is evaluated before the assignment, so a day it refuses leaves both askedDay and
    // the status unchanged.
    request.askedDay = demandDay(state, person, body['requested_by_date'], request.category);
    move(state, request, 'submitted', 'design.request.new');
  }),
  ...voiceRoutes(desk, '/design/requests', ({ state, person }, id) => stillOpen(requestFor(state, person, id))),
];
