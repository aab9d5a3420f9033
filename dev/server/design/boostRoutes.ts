/*
 * Lets a requester pay to boost posts or campaign plans: an overview to choose from, an upload
 * intent for a screenshot, and the filing itself. One route takes each filing, and its first item
 * decides whether a plan or a set of posts is boosted. Both ways first look up what the caller may
 * use, then collect the faults, then store the boosts, which supply the boosted marks of the next
 * overview.
 */
import { dayOf, listOf, recordOf, textOf } from '@/core/feature/parse';

import type { Json, State } from '../area';
import { refuse, refuseFields } from '../http/refuse';
import type { Brand } from '../people';
import { dayAt, monthAt } from '../sampleTime';
import { brandPosts } from './brandPosts';
import { brandIntent, brandUpload } from './designFiles';
import { demand, faults, lengthFault } from './faults';
import { addBoost, amountFault, boostOfPlan, boostsOf, budgetOf, spentBoosts } from './planRecords';
import { plansFor } from './planRoutes';
import { brandsOf, type DeskAsk, routeOf } from './rights';

const route = routeOf('design.boosts');
/** Of a brand's newest posts. */
const OFFERED = 6;
const FOLDER = 'design-boost';

/**
 * A plan's boost is added without a post, so the test for boost.post keeps it from matching an
 * item that has no post_id either.
 */
const isBoosted = (state: State, post: unknown) =>
  spentBoosts(state).some((boost) => boost.post && boost.post === post);

function boosts(ask: DeskAsk) {
  const { state, person } = ask;
  const month = monthAt(state);
  const brands = brandsOf(state, person);
  // Matches by brand and not by requester, so the list includes what others requested for the same
  // brands.
  const isOwn = ({ brand }: { brand: Brand }) => brands.some(({ id }) => id === brand.id);
  return {
    month,
    brands: brands.map((brand) => ({ id: brand.id, name: brand.name, budget: budgetOf(state, brand, month) })),
    posts: brands
      .flatMap(({ id }) =>
        brandPosts(state)
          .filter(({ brand }) => brand.id === id)
          .slice(0, OFFERED),
      )
      .map(({ id, brand, format, at, caption }) => ({ id, brand, format, at, caption, boosted: isBoosted(state, id) })),
    campaigns: plansFor(ask)
      .filter((plan) => plan.month >= month)
      .map((plan) => ({
        id: plan.id,
        brand_id: plan.brand.id,
        month: plan.month,
        boosted: Boolean(boostOfPlan(state, plan)),
        budget: budgetOf(state, plan.brand, plan.month),
      })),
    boosts: boostsOf(state)
      .filter(isOwn)
      .map((boost) => ({
        id: boost.id,
        state: boost.state,
        brand: boost.brand,
        amount_usd: boost.dollars,
        created_at: boost.at,
        requested_by: boost.by.name,
        live_at: boost.liveAt,
        reason: boost.reason,
        screenshot: Boolean(boost.image),
        post_url: boost.url,
        campaign_month: boost.plan && boost.month,
      })),
  };
}

function boostPlan(ask: DeskAsk, { campaign_id: id, amount_usd: dollars }: Json): void {
  const { state, person } = ask;
  // A plan outside the caller's plansFor list gets the same 'invalid' as an id that does not
  // exist.
  const plan =
    plansFor(ask).find((each) => each.id === id) ?? refuseFields(faults({ 'items.0.campaign_id': 'invalid' }));
  // The amount is judged against the plan's own month, which may lie after the current one.
  demand(
    faults({
      'items.0.campaign_id': boostOfPlan(state, plan) && 'already_boosted',
      'items.0.amount_usd': amountFault(state, plan.brand, plan.month, dollars),
    }),
  );
  addBoost(state, { brand: plan.brand, month: plan.month, by: person, dollars: Number(dollars), plan: plan.id });
}

function boostPosts(ask: DeskAsk, items: readonly Json[]): void {
  const { state, person, body } = ask;
  const month = monthAt(state);
  const brand =
    brandsOf(state, person).find(({ id }) => id === body['brand_id']) ??
    refuseFields(faults({ brand_id: 'not_assigned' }));
  // A post boosted before refuses the whole batch with 409 before the field checks run, so faults
  // in other cards are not reported then.
  if (items.some((item) => isBoosted(state, item['post_id']))) refuse(409, 'conflict', { reason: 'already_boosted' });
  const [isCustom, starts, ends] = [
    body['duration'] === 'custom',
    dayOf(body['starts_on']) ?? '',
    dayOf(body['ends_on']) ?? '',
  ];
  // Passes amountFault the sum of the cards before this one, because none of them is stored yet.
  // With cards of 40, 30 and 50 dollars, the third is checked with 70 already asked for. The
  // screenshot is looked at only when a card has neither a post nor an address.
  const ofCard = ({ post_id: post, post_url: url, screenshot_path: image, amount_usd: dollars }: Json, at: number) =>
    faults({
      [`items.${at}.post_id`]:
        post !== undefined &&
        !brandPosts(state).some((each) => each.id === post && each.brand.id === brand.id) &&
        'other_brand',
      [`items.${at}.post_url`]: url !== undefined && !/^https?:\/\/\S+$/i.test(textOf(url) ?? '') && 'invalid',
      [`items.${at}.screenshot_path`]:
        post === undefined && url === undefined && !brandUpload(ask, FOLDER, image) && 'invalid',
      [`items.${at}.amount_usd`]: amountFault(
        state,
        brand,
        month,
        dollars,
        items.slice(0, at).reduce((sum, item) => sum + Number(item['amount_usd']), 0),
      ),
    });
  demand(
    faults({
      items: (items.length < 1 || items.length > 10) && 'invalid',
      duration: !['3d', '7d', '14d', 'custom'].includes(String(body['duration'])) && 'invalid',
      starts_on: isCustom && starts < dayAt(state) && 'in_past',
      ends_on: isCustom && ends < starts && 'invalid',
    }),
    ...items.map(ofCard),
  );
  // Storing waits until the whole batch has been checked, so a bad card does not leave the earlier
  // ones saved.
  for (const item of items)
    addBoost(state, {
      brand,
      month,
      by: person,
      dollars: Number(item['amount_usd']),
      post: textOf(item['post_id']),
      url: textOf(item['post_url']),
      image: textOf(item['screenshot_path']),
    });
}

export const boostRoutes = [
  route('GET', '/design/boosts', boosts),
  // the phone names neither type nor size of the picture
  route('POST', '/design/boosts/intent', (ask) => brandIntent(ask, FOLDER, 'image/jpeg', 1)),
  route('POST', '/design/boosts', (ask) => {
    // An empty list has no first item and goes to boostPosts, which takes 1 to 10 items. The note
    // is checked before either way is chosen.
    const items = listOf(ask.body['items'], recordOf);
    demand(faults({ note: lengthFault(ask.body['note'], 0, 500) }));
    if (items[0]?.['campaign_id']) boostPlan(ask, items[0]);
    else boostPosts(ask, items);
    return { saved: items.length };
  }),
];
