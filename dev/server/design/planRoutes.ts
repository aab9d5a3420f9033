import { listOf, textOf, trimmedOf } from '@/core/feature/parse';

import type { State } from '../area';
import { nowOf } from '../company/calendar';
import { productOf } from '../company/products';
import { refuse, refuseFields } from '../http/refuse';
import { baghdadDay, monthAt } from '../sampleTime';
import { brandPosts } from './brandPosts';
import { voiceRoutes, voiceView } from './designFiles';
import { demand, faults, lengthFault } from './faults';
import { productFault } from './fileRequest';
import { addBoost, amountFault, boostOfPlan, budgetOf, type Plan, plansOf } from './planRecords';
import { brandsOf, type DeskAsk, productsOfBrand, routeOf } from './rights';

const route = routeOf('design.campaigns');
const MAX_PER_WEEK = 4;

const monthsOf = (state: State) => [0, 1, 2].map((shift) => monthAt(state, shift));
export const plansFor = ({ state, person }: DeskAsk) =>
  plansOf(state).filter(({ brand }) => brandsOf(state, person).some(({ id }) => id === brand.id));

function planView(ask: DeskAsk, plan: Plan) {
  const boost = boostOfPlan(ask.state, plan);
  return {
    id: plan.id,
    brand_id: plan.brand.id,
    month: `${plan.month}-01`,
    status: plan.status,
    posts_per_week: plan.perWeek,
    product_ids: plan.productIds,
    products: plan.productIds.map((sku) => productOf(sku).name),
    notes: plan.notes,
    boost: boost ? { amount_usd: boost.dollars } : null,
    requested_by: plan.by.name,
    sent_at: plan.sentAt,
    updated_at: plan.updatedAt,
    editable: plan.status === 'sent',
    has_voice: plan.voice !== null,
    voice_url: voiceView(ask, plan.voice)[0]?.url ?? null,
    posts: brandPosts(ask.state).filter(
      ({ brand, at }) =>
        plan.status === 'accepted' && brand.id === plan.brand.id && baghdadDay(Date.parse(at)).startsWith(plan.month),
    ),
  };
}

function campaigns(ask: DeskAsk) {
  const { state, person } = ask;
  const months = monthsOf(state);
  const brands = brandsOf(state, person).map((brand) => ({
    id: brand.id,
    name: brand.name,
    max_per_week: MAX_PER_WEEK,
    products: productsOfBrand(brand),
    budgets: months.flatMap((month) => budgetOf(state, brand, month) ?? []),
  }));
  return { months, brands, campaigns: plansFor(ask).map((plan) => planView(ask, plan)) };
}

function save(ask: DeskAsk) {
  const { state, person, body } = ask;
  const brand =
    brandsOf(state, person).find(({ id }) => id === body['brand_id']) ??
    refuseFields(faults({ brand_id: 'not_assigned' }));
  const [month, productIds, perWeek, dollars] = [
    String(body['month']).slice(0, 7),
    listOf(body['product_ids'], textOf),
    Number(body['posts_per_week']),
    body['boost_usd'],
  ];
  const known = plansOf(state).find((plan) => plan.brand.id === brand.id && plan.month === month);
  if (known?.status === 'accepted') refuse(409, 'conflict', { reason: 'not_open' });
  demand(
    faults({
      month: !monthsOf(state).includes(month) && 'invalid',
      product_ids: productFault(brand, productIds, false),
      posts_per_week: !(Number.isInteger(perWeek) && perWeek >= 1 && perWeek <= MAX_PER_WEEK) && 'invalid',
      notes: lengthFault(body['notes'], 0, 2000),
      boost_usd:
        dollars !== undefined &&
        (boostOfPlan(state, known) ? 'already_boosted' : amountFault(state, brand, month, dollars)),
    }),
  );
  const changed = { productIds, perWeek, notes: trimmedOf(body['notes'] ?? known?.notes), updatedAt: nowOf(state) };
  const plan: Plan = known
    ? Object.assign(known, changed)
    : {
        ...changed,
        id: `plan-${plansOf(state).length + 1}`,
        brand,
        month,
        by: person,
        sentAt: nowOf(state),
        status: 'sent',
        voice: null,
      };
  if (!known) plansOf(state).push(plan);
  if (typeof dollars === 'number') addBoost(state, { brand, month, by: person, dollars, plan: plan.id });
  return { ...campaigns(ask), saved: plan.id };
}

export const planRoutes = [
  route('GET', '/design/campaigns', campaigns),
  route('POST', '/design/campaigns', save),
  ...voiceRoutes(
    route,
    '/design/campaigns',
    (ask, id) => plansFor(ask).find((plan) => plan.id === id) ?? refuse(404, 'not_found'),
  ).filter(({ method }) => method !== 'DELETE'), // the app replaces a plan's note, but never takes it away
];
