import { listOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';

import type { Mutation, State } from '../area';
import { designPoolOf } from '../company/designPool';
import { refuse, refuseFields } from '../http/refuse';
import { serves } from '../http/served';
import type { Brand, Person } from '../people';
import { submit } from '../requests/request';
import { answerFaults, CATEGORIES, type Category } from './catalogue';
import { deliveryDays } from './deliveryDays';
import { attached } from './designFiles';
import { addComment, addRequest, type Attached, type NewDesign, requestFor, tell, titleOf } from './designRequest';
import { demand, faults, lengthFault } from './faults';
import { rowView } from './requesterViews';
import { actedFor, brandsOf, poolMember, productsOfBrand } from './rights';

export const productFault = (brand: Brand | undefined, ids: readonly string[], isBrandLevel: unknown) =>
  isBrandLevel === true
    ? ids.length > 0 && 'invalid'
    : (ids.length === 0 || !ids.every((id) => brand && productsOfBrand(brand).some((product) => product.id === id))) &&
      'required';

/** The files of a body's `attachments`, each with its field. */
export const fieldFiles = (state: State, owner: Person, byField: unknown): Attached[] =>
  Object.entries(recordOf(byField)).flatMap(([key, ids]) =>
    attached(state, owner, ids, `attachments.${key}`, key).map(({ id, name }) => ({ id, name, key })),
  );

export function demandDay(state: State, person: Person, day: unknown, { min_lead_days: lead }: Category): string {
  const { refusalOf, earliest } = deliveryDays(state, person);
  const code = refusalOf(day, lead);
  return code
    ? refuse(422, 'validation_failed', { fields: faults({ requested_by_date: code }), earliest: earliest(lead) })
    : String(day);
}

/** Asks the pool's manager, where that is needed. The approval gives the request its id. */
function withApproval(state: State, wanted: NewDesign, at = state.now()): NewDesign {
  const { requester, description, askedDay, brand } = wanted;
  if (!poolMember(state, requester.id) || !designPoolOf(state).needs_approval) return wanted;
  const title = titleOf(wanted) ?? '';
  const detail = { design_title: title, requested_by_date: askedDay, description, brand_name: brand.name };
  const { id } = submit(
    state,
    requester,
    { type: 'design_request', title: { ar: title, en: title }, detail, steps: ['manager'] },
    at,
  );
  return { ...wanted, id, status: 'pending_cm' };
}

export const createRequest: Mutation = ({ payload }, caller, state) => {
  const requester = actedFor(state, caller, payload['acting_for']);
  if (!serves(state, requester, 'design.requests')) refuse(403, 'forbidden');
  const brand =
    brandsOf(state, requester).find(({ id }) => id === payload['brand_id']) ??
    refuseFields(faults({ brand_id: 'not_assigned' }));
  const category =
    CATEGORIES.find(({ code }) => code === payload['category']) ?? refuseFields(faults({ category: 'invalid' }));
  const [productIds, values, files] = [
    listOf(payload['product_ids'], textOf),
    recordOf(payload['field_values']),
    fieldFiles(state, caller, payload['attachments']),
  ];
  const missing = category.fields.filter(
    ({ type, required, key }) => type === 'attachment' && required && !files.some((file) => file.key === key),
  );
  demand(
    faults({
      description: lengthFault(payload['description'], 10, 4000),
      product_ids: productFault(brand, productIds, payload['brand_level']),
    }),
    answerFaults(category, values, 'field_values'),
    missing.map(({ key }) => ({ field: `attachments.${key}`, code: 'required' })),
  );
  const askedDay = demandDay(state, requester, payload['requested_by_date'], category);
  const request = addRequest(
    state,
    withApproval(state, {
      requester,
      brand,
      category,
      productIds,
      values,
      files,
      askedDay,
      description: String(payload['description']),
    }),
  );
  if (request.status === 'submitted') tell(state, request, 'design.request.new');
  if (requester !== caller) tell(state, request, 'design.opened_for', { designer: { name: caller.name } });
  return { id: request.id, version: 1, status: request.status, data: rowView(request, requester) };
};

export const createComment: Mutation = ({ payload }, caller, state) => {
  const request = requestFor(state, caller, payload['request_id']);
  const photos = attached(state, caller, payload['attachments'], 'attachments', 'photo');
  demand(faults({ body: lengthFault(payload['body'], photos.length > 0 ? 0 : 1, 4000) }));
  const { id } = addComment(state, request, caller.id, trimmedOf(payload['body']), photos);
  return { id, version: 1, status: null, data: { id } };
};
