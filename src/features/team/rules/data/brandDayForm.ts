import type { Person } from '../../kit/PersonSchema';
import { BRAND_REASON_MAX, BRAND_REASON_MIN } from './limits';
import type { BrandDayItem, BrandDaysOff } from './parseTeamRules';

export interface BrandDayForm {
  /** Null for a new day. */
  readonly id: string | null;
  readonly brandId: string | null;
  readonly from: string | null;
  /** Null is the first day. */
  readonly to: string | null;
  readonly reason: string;
  readonly applies: BrandDayItem['applies'];
  readonly people: readonly string[];
}

export const brandMembers = ({ members }: BrandDaysOff, brandId: string | null): Person[] =>
  members.filter(({ brand_ids: ids }) => brandId !== null && ids.includes(brandId)).map(({ person }) => person);

/** Whoever does not carry the brand has no row to be unticked in, and so must not stay in the form. */
export function withBrand(days: BrandDaysOff, form: BrandDayForm, brandId: string): BrandDayForm {
  const members = new Set(brandMembers(days, brandId).map(({ id }) => id));
  return { ...form, brandId, people: form.people.filter((id) => members.has(id)) };
}

export function brandFormOf(days: BrandDaysOff, item?: BrandDayItem): BrandDayForm {
  if (item) {
    const { id, brand, from, to, reason, applies } = item;
    const people = item.people.map((person) => person.id);
    return withBrand(days, { id, brandId: brand.id, from, to, reason, applies, people }, brand.id);
  }
  const brandId = days.brands.length === 1 ? (days.brands[0]?.id ?? null) : null;
  return { id: null, brandId, from: null, to: null, reason: '', applies: 'team', people: [] };
}

export const brandCoverCount = (days: BrandDaysOff, { brandId, applies, people }: BrandDayForm): number =>
  brandMembers(days, brandId).filter(({ id }) => applies === 'team' || people.includes(id) === (applies === 'only'))
    .length;

export type BrandDayBody = NonNullable<ReturnType<typeof brandDayBody>>;

/** `cmId`: the country manager for whom a standin acts. Null for a form that is not ready. */
export function brandDayBody({ id, brandId, from, applies, ...form }: BrandDayForm, cmId: string | null) {
  const reason = form.reason.trim();
  const to = form.to ?? from;
  const people = applies === 'team' ? [] : [...form.people];
  if (!brandId || !from || !to || to < from) return null;
  if (reason.length < BRAND_REASON_MIN || reason.length > BRAND_REASON_MAX) return null;
  if (applies !== 'team' && people.length === 0) return null;
  return { brand_id: brandId, from, to, reason, applies, people, ...(id && { id }), ...(cmId && { cm_id: cmId }) };
}
