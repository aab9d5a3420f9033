import { dayDiff, isRealDate } from '../../../src/core/format/days';
import type { Json, State } from '../area';
import { PRODUCTS, productOf } from '../company/products';
import { refuse } from '../http/refuse';
import { dayAt } from '../sampleTime';
import { deskOf } from './desk';
import { memberRoute } from './members';
import { brandOf } from './permits';
import { brandFields } from './records';

const productFields = (sku: string) => ({
  sku_id: sku,
  sku_name: productOf(sku).name.en,
  ...brandFields(brandOf(sku)),
});

export function register(state: State, sku: string, body: Json): void {
  const [from, to] = [String(body['approved_on']), String(body['expires_on'])];
  if (!PRODUCTS.some((product) => product.sku === sku)) refuse(404, 'not_found');
  if (!isRealDate(from) || !isRealDate(to) || to <= from)
    refuse(422, 'validation_failed', {}, 'The expiry must be after the approval');
  deskOf(state).registrations.set(sku, { approved_on: from, expires_on: to });
}

function registrationView(state: State, sku: string, dates: { readonly expires_on: string }) {
  const days = dayDiff(dayAt(state), dates.expires_on);
  const status = { status: 'approved', effective_status: days < 0 ? 'expired' : 'approved' };
  return { id: `reg-${sku}`, ...productFields(sku), ...dates, ...status, days_to_expiry: days };
}

export const registrationRoutes = [
  memberRoute('GET', '/po/registrations', 'permits.view', ({ state }) =>
    [...deskOf(state).registrations].map(([sku, dates]) => registrationView(state, sku, dates)),
  ),
  memberRoute('GET', '/po/registrations/missing-dates', 'permits.view', ({ state }) => ({
    products: PRODUCTS.filter(({ sku }) => !deskOf(state).registrations.get(sku)?.approved_on).map(({ sku }) =>
      productFields(sku),
    ),
  })),
  memberRoute('PUT', '/po/registrations/:id/dates', 'permits.view', ({ state, body }, { id }) =>
    register(state, id, body),
  ),
];
