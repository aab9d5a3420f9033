/*
 * Serves the designers' side of design requests: the queue, the detail, the steps from acceptance
 * to delivery, and requests opened on behalf of a requester. Steps go through action, which finds
 * the request, runs the handler on it in place and answers with the status it then has. Each step
 * starts from allow, which asks studioViews what the request permits at this moment, so the
 * buttons shown and the calls accepted follow one rule. Version numbers equal positions in the
 * versions list, and several checks depend on that.
 */
import { dayOf, listOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';

import type { State } from '../area';
import { nowOf } from '../company/calendar';
import { once } from '../http/once';
import { refuse, refuseFields } from '../http/refuse';
import { capabilitiesOf, serves } from '../http/served';
import { dayAt } from '../sampleTime';
import { answerFaults, CATEGORIES, PRINT_TYPES } from './catalogue';
import { deliveryDays } from './deliveryDays';
import { attached, voiceRoutes } from './designFiles';
import { addComment, addRequest, type DesignRequest, designRequestsOf, move, tell } from './designRequest';
import { demand, faults, lengthFault } from './faults';
import { productFault } from './fileRequest';
import { stillOpen } from './requesterRoutes';
import { actedFor, brandsOf, type DeskAsk, productsOfBrand, routeOf } from './rights';
import { allowedActions, isInStudio, pendingView, postSlots, studioDetail } from './studioViews';

const route = routeOf('design.studio');

/**
 * Looks through the requests of everyone, with no test of whose they are; that a held-back request
 * stays out of reach is left to allow and to the detail route.
 */
const anyRequest = ({ state }: DeskAsk, id: string) =>
  designRequestsOf(state).find((request) => request.id === id) ?? refuse(404, 'not_found');
const requesters = (state: State) =>
  [...state.people.values()].filter((person) => serves(state, person, 'design.requests'));

/**
 * Three tests in a row: the request is still open, it has reached the studio, and the wanted step
 * is among its allowed actions. The refusal carries the status and the version count, so the
 * client can see what has changed.
 */
function allow(request: DesignRequest, wanted: string): void {
  const { status, versions } = stillOpen(request);
  if (isInStudio(request) && allowedActions(request).includes(wanted)) return;
  refuse(409, wanted === 'mark_done' ? 'not_ready_post' : 'conflict', { status, current_version_no: versions.length });
}

/**
 * The minimum is 0, so the text may be short or left out. The trimmed text is returned for use in
 * place of the raw one.
 */
function demandShort(field: string, value: unknown): string | null {
  if (lengthFault(value, 0, 2000))
    refuse(422, 'validation_failed', { fields: faults({ [field]: 'too_long' }), max: 2000 });
  return trimmedOf(value);
}

/**
 * Hands the newest version to the requester: marks it announced, which makes it visible in
 * detailView, adds its message as a comment by 'studio' and moves the request to delivered. Once a
 * revision has been asked for, the notice is the one for a revision.
 */
function announce(state: State, request: DesignRequest): void {
  const version = request.versions.at(-1);
  if (!version) return;
  version.announced = true;
  if (version.message) addComment(state, request, 'studio', version.message);
  move(state, request, 'delivered', request.revisions.length > 0 ? 'design.revision_delivered' : 'design.delivered');
}

const action = (tail: string, apply: (ask: DeskAsk, request: DesignRequest) => void) =>
  route('POST', `/design/studio/requests/:id/${tail}`, (ask, id) => {
    const request = anyRequest(ask, id);
    apply(ask, request);
    return { request: { id, status: request.status } };
  });

function accept({ state, body }: DeskAsk, request: DesignRequest): void {
  allow(request, 'accept');
  // Days are compared as text, year first, so today passes and yesterday is refused as in_past.
  const confirmedDay = dayOf(body['confirmed_by_date']) ?? '';
  demand(faults({ confirmed_by_date: confirmedDay < dayAt(state) && 'in_past' }));
  // demandShort runs while the object is being built, so a note that is too long stops the step
  // before any field is written.
  Object.assign(request, { confirmedDay, acceptNote: demandShort('note', body['note']), confirmedAt: nowOf(state) });
  move(state, request, 'accepted', 'design.accepted');
}

function newVersion({ state, person, body }: DeskAsk, request: DesignRequest): void {
  // The check sits inside the callback on purpose. After the first upload the status is delivered
  // and allow would refuse, so a check placed outside would turn away a repeat of the same
  // client_uuid before once could deal with it.
  once(state, person, body['client_uuid'], () => {
    allow(request, 'upload_version');
    // Numbers run from 1 without gaps: with two versions present the new one is 3. The deliver
    // route and studioDetail compare them with the length, so versions must not be removed.
    const no = request.versions.length + 1;
    const files = attached(state, person, body['file_ids'], 'file_ids', `${request.no}-v${no}`);
    demand(faults({ file_ids: files.length === 0 && 'required' }));
    // The message is checked while the object is built, before push. The version starts
    // unannounced, and announce changes that straight away.
    request.versions.push({
      no,
      files,
      at: nowOf(state),
      message: demandShort('message', body['message']),
      announced: false,
    });
    announce(state, request);
  });
}

function print({ state, person, body }: DeskAsk, request: DesignRequest): void {
  // allowedActions offers print_sent until the status is sent_to_print and print_delivered after
  // that, so the two steps cannot be swapped.
  allow(request, body['step'] === 'sent' ? 'print_sent' : 'print_delivered');
  if (body['step'] === 'sent') return move(state, request, 'sent_to_print');
  // The photo joins the request's files under the key 'delivery'. attached runs before the
  // assignment, so a refusal there leaves the files as they were.
  request.files = [
    ...request.files,
    ...attached(state, person, [body['photo_file_id']], 'photo_file_id', 'delivery').map(({ id, name }) => ({
      id,
      name,
      key: 'delivery',
    })),
  ];
  move(state, request, 'completed', 'design.print.delivered');
}

function fileFor({ state, person, body }: DeskAsk) {
  // The requester must be someone who can make requests, and the brand is then looked up among
  // that person's brands, not the designer's.
  const requester = requesters(state).find(({ id }) => id === body['on_behalf_of']) ?? refuse(422, 'not_a_requester');
  const brand =
    brandsOf(state, requester).find(({ id }) => id === body['brand_id']) ??
    refuseFields(faults({ brand_id: 'not_assigned' }));
  const kind = body['kind'] === 'print' ? 'print' : 'design';
  const category =
    (kind === 'print' ? PRINT_TYPES : CATEGORIES).find(({ code }) => code === body['type']) ??
    refuseFields(faults({ type: 'unknown' }));
  // Product ids and the brand flag are taken out of details; what is left is treated as answers to
  // the category's fields.
  const { product_ids: ids, brand_level: isBrandLevel, ...values } = recordOf(body['details']);
  const productIds = listOf(ids, textOf);
  // Faults of the notes, the products and the answers are handed over together, so the form can
  // show them in one go.
  demand(
    faults({
      notes: lengthFault(body['notes'], 10, 4000),
      'details.product_ids': productFault(brand, productIds, isBrandLevel),
    }),
    answerFaults(category, values, 'details'),
  );

  // the studio's own word needs neither the requester's share nor a manager
  const days = deliveryDays(state, person);
  const [code, earliest] = [
    days.refusalOf(body['due_date'], category.min_lead_days),
    days.earliest(category.min_lead_days),
  ];
  // A full team is a conflict and names the earliest free day. Other codes are faults of the date
  // field: 'day_off' and 'beyond' keep their names and the rest become 'date_before_earliest'.
  if (code === 'team_full') refuse(409, 'capacity_full', { earliest_free: earliest });
  if (code)
    refuse(422, 'validation_failed', {
      fields: faults({ due_date: code === 'day_off' || code === 'beyond' ? code : 'date_before_earliest' }),
      earliest,
    });
  const day = String(body['due_date']);
  // Starts as accepted with the asked and confirmed day the same, so it skips both the manager's
  // step and accept.
  const request = addRequest(state, {
    kind,
    requester,
    brand,
    category,
    productIds,
    values,
    description: String(body['notes']),
    askedDay: day,
    confirmedDay: day,
    confirmedAt: nowOf(state),
    status: 'accepted',
  });
  tell(state, request, 'design.opened_for', { designer: { name: person.name } });
  return { request: { id: request.id } };
}

export const studioRoutes = [
  route('GET', '/design/studio/pending', pendingView),
  route('GET', '/design/studio/post-slots', postSlots),
  route('GET', '/design/studio/print-types', () => ({ print: PRINT_TYPES, design: CATEGORIES })),
  route('GET', '/design/studio/acting', ({ state, person, query }) => ({
    capabilities: capabilitiesOf(actedFor(state, person, query.get('card')), state).filter((name) =>
      name.startsWith('design.'),
    ),
  })),
  route('GET', '/design/studio/requesters', ({ state }) => ({
    items: requesters(state).map((person) => ({
      id: person.id,
      name: person.name,
      brands: brandsOf(state, person).map((brand) => ({
        id: brand.id,
        name: brand.name,
        products: productsOfBrand(brand),
      })),
    })),
  })),
  route('POST', '/design/studio/requests', fileFor),
  route('GET', '/design/studio/requests/:id', (ask, id) => {
    const request = anyRequest(ask, id);
    // A request still held back is answered as 404, just like one that does not exist.
    return isInStudio(request) ? studioDetail(ask, request) : refuse(404, 'not_found');
  }),
  action('accept', accept),
  action('versions', newVersion),
  action('print', print),
  action('deliver', ({ state, body }, request) => {
    allow(request, 'deliver');
    // The client names the version it means to deliver, and it must be the newest. With three
    // versions, a body that says 2 gets a 409 with current_version_no 3, so a version added in the
    // meantime is not announced unseen.
    if (body['version_no'] !== request.versions.length)
      refuse(409, 'conflict', { status: request.status, current_version_no: request.versions.length });
    announce(state, request);
  }),
  action('done', ({ state }, request) => {
    allow(request, 'mark_done');
    move(state, request, 'posted', 'design.done');
  }),
  ...voiceRoutes(route, '/design/studio/requests', (ask, id) => stillOpen(anyRequest(ask, id))),
];
