/*
 * Keeps the rules of a boost request: its empty state, what may be chosen, what is wrong with it
 * and how it becomes a request body. The functions are pure and work on the draft together with
 * the data last read, so the form can call them at each render. Checks return names of problems,
 * which the form turns into texts. Building the body checks nothing again and expects a draft that
 * has passed both the overall and the item checks.
 */
import { isWebLink } from '@/core/net/safeLinks';

import { type PickedMedia, referenceRefusal } from '../desk/fileLimits';
import { chosenOrOnly } from '../form/chosenOrOnly';
import { cents, parseAmount } from './dollars';
import type { BoostsBody, Budget } from './planSchemas';

export const BOOST_CARDS_MAX = 10;
export const BOOST_NOTE_MAX = 500;
export const DURATIONS = ['3d', '7d', '14d', 'custom'] as const;
export const BOOST_SOURCES = ['post', 'link', 'image'] as const;

/** One post to promote. */
export interface BoostItem {
  /** Never given again: the card's upload is kept under it. */
  readonly key: string;
  readonly source: (typeof BOOST_SOURCES)[number];
  readonly postId: string | null;
  readonly url: string;
  readonly image: PickedMedia | null;
  /**
   * The text as typed; it is parsed only for the checks and for the request.
   */
  readonly amount: string;
}

export interface BoostDraft {
  readonly target: 'posts' | 'campaign';
  readonly brandId: string | null;
  readonly campaignId: string | null;
  readonly campaignAmount: string;
  readonly items: readonly BoostItem[];
  readonly duration: (typeof DURATIONS)[number] | null;
  readonly startsOn: string | null;
  readonly endsOn: string | null;
  readonly note: string;
}

export const emptyItem = (key: string): BoostItem => ({
  key,
  source: 'post',
  postId: null,
  url: '',
  image: null,
  amount: '',
});
export const emptyBoost = (key: string): BoostDraft => ({
  target: 'posts',
  brandId: null,
  campaignId: null,
  campaignAmount: '',
  items: [emptyItem(key)],
  duration: null,
  startsOn: null,
  endsOn: null,
  note: '',
});

/**
 * The brand that counts for the draft. Callers use this instead of the raw brandId, which may be
 * null even though a brand applies.
 */
export const boostBrandId = (draft: BoostDraft, data: BoostsBody): string | null =>
  chosenOrOnly(draft.brandId, data.brands);

/** What is not boosted yet, of the draft's brand. */
export function boostable(draft: BoostDraft, data: BoostsBody) {
  // While no brand is settled, the brand filter is off and whatever is not boosted yet passes.
  const brand = boostBrandId(draft, data);
  return {
    posts: data.posts.filter((post) => !post.boosted && (!brand || post.brand.id === brand)),
    campaigns: data.campaigns.filter((plan) => !plan.boosted && (!brand || plan.brand_id === brand)),
  };
}

/** A whole plan spends from its own month. */
export function budgetOf(draft: BoostDraft, data: BoostsBody): { month: string; budget: Budget | null } {
  // For posts, or while no campaign is chosen, this is false or undefined, and the current month
  // with the brand's own budget is used instead.
  const plan = draft.target === 'campaign' && data.campaigns.find((each) => each.id === draft.campaignId);
  return (
    plan || {
      month: data.month,
      budget: data.brands.find((each) => each.id === boostBrandId(draft, data))?.budget ?? null,
    }
  );
}

/**
 * Moves the draft to another brand and drops the selections that brand does not own. Links, images
 * and amounts stay, since they are not tied to an entry in the data.
 */
export function setBoostBrand(draft: BoostDraft, data: BoostsBody, brandId: string): BoostDraft {
  const ownsPost = (postId: string | null) =>
    data.posts.some((post) => post.id === postId && post.brand.id === brandId);
  const ownsPlan = data.campaigns.some((plan) => plan.id === draft.campaignId && plan.brand_id === brandId);
  return {
    ...draft,
    brandId,
    campaignId: ownsPlan ? draft.campaignId : null,
    items: draft.items.map((item) => (ownsPost(item.postId) ? item : { ...item, postId: null })),
  };
}

/** The keys whose value is truthy, in the record's order. */
export const holding = <Name extends string>(tests: Readonly<Record<Name, unknown>>): Name[] =>
  (Object.keys(tests) as Name[]).filter((name) => tests[name]);

/**
 * Needs the whole draft to find duplicates. If cards A and B both pick the same post, the first
 * match is A, so only B gets the 'post' problem. A card with no post fails the second test,
 * because no boostable post has a null id.
 */
export function itemProblems(draft: BoostDraft, data: BoostsBody, item: BoostItem) {
  const { source, postId, image } = item;
  const first = draft.items.find((each) => each.source === 'post' && each.postId === postId);
  return holding({
    post:
      source === 'post' &&
      (first?.key !== item.key || !boostable(draft, data).posts.some((post) => post.id === postId)),
    url: source === 'link' && !isWebLink(item.url.trim()),
    image: source === 'image' && (!image || referenceRefusal(image)),
    amount: parseAmount(item.amount) === null,
  });
}

export function boostProblems(draft: BoostDraft, data: BoostsBody, today: string) {
  const { items, duration, startsOn, endsOn } = draft;
  const brand = boostBrandId(draft, data);
  const isPlan = draft.target === 'campaign';
  const hasPlan = boostable(draft, data).campaigns.some((plan) => plan.id === draft.campaignId);
  // Amounts are converted to cents before they are added, so that sums such as 0.1 + 0.2 do not
  // drift when compared with the budget.
  const total = (isPlan ? [draft.campaignAmount] : items.map(({ amount }) => amount)).reduce(
    (sum, amount) => sum + cents(parseAmount(amount)),
    0,
  );
  // Left-over days are ignored unless posts are the target and the length is custom.
  const isCustom = !isPlan && duration === 'custom';
  // The budget is compared only once there is a plan or brand to take it from, and spending
  // exactly what remains is allowed. Days are compared as text: a start today passes, and so does
  // an end on the start day. The note is measured as typed, including spaces that are trimmed
  // before sending.
  return holding({
    brand: !brand,
    campaign: isPlan && !hasPlan,
    amount: isPlan && total === 0,
    items: !isPlan && (items.length < 1 || items.length > BOOST_CARDS_MAX),
    over_budget: (isPlan ? hasPlan : brand) && total > cents(budgetOf(draft, data).budget?.remaining),
    duration: !isPlan && !duration,
    starts_on: isCustom && (!startsOn || startsOn < today),
    ends_on: isCustom && (!endsOn || endsOn < (startsOn ?? '')),
    note: draft.note.length > BOOST_NOTE_MAX,
  });
}

/** `paths`: of the uploaded pictures, by card. */
export function boostBody(draft: BoostDraft, data: BoostsBody, paths: Readonly<Record<string, string>> = {}) {
  // A note of nothing but spaces is left out of the body altogether.
  const note = draft.note.trim() ? { note: draft.note.trim() } : {};
  // A campaign is sent as a single item, without brand, duration or days.
  if (draft.target === 'campaign')
    return { items: [{ campaign_id: draft.campaignId, amount_usd: parseAmount(draft.campaignAmount) }], ...note };
  // The record holds the fields for all three sources and the index picks one, so a link typed
  // before switching to an image is not sent. The picture's path is looked up by the card's key,
  // so it must have been uploaded under that key first.
  const items = draft.items.map(({ key, source, postId, url, amount }) => ({
    ...{ post: { post_id: postId }, link: { post_url: url.trim() }, image: { screenshot_path: paths[key] } }[source],
    amount_usd: parseAmount(amount),
  }));
  // The days go along only with 'custom'. After a change from 'custom' to '7d' they are still in
  // the draft but not in the request.
  return {
    brand_id: boostBrandId(draft, data),
    items,
    duration: draft.duration,
    ...(draft.duration === 'custom' && { starts_on: draft.startsOn, ends_on: draft.endsOn }),
    ...note,
  };
}
