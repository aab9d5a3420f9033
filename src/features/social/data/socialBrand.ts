import { listOf, numberOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';

import { type Platform, PLATFORMS } from './platforms';

function brandOf(value: unknown) {
  const brand = recordOf(value);
  const [id, name] = [textOf(brand['brand_id']), wordsOf(brand['name'])];
  if (!id || !name) return null;
  return {
    brand_id: id,
    name,
    code: textOf(brand['code']),
    avatar_url: textOf(brand['avatar_url']),
    facebook: Boolean(brand['facebook']),
    instagram: Boolean(brand['instagram']),
    counts: recordOf(brand['counts']),
    hidden: brand['hidden'] === true,
  };
}
export type SocialBrand = NonNullable<ReturnType<typeof brandOf>>;

export function parseBrands(body: unknown) {
  const { brands, hidden_count: hidden } = recordOf(body);
  return Array.isArray(brands) ? { brands: listOf(brands, brandOf), hidden_count: numberOf(hidden) ?? 0 } : null;
}
export type BrandsReply = NonNullable<ReturnType<typeof parseBrands>>;

export const brandPlatforms = (brand: SocialBrand | undefined): Platform[] => PLATFORMS.filter((name) => brand?.[name]);
export const configured = (brand: SocialBrand): boolean => brandPlatforms(brand).length > 0;
export const composerBrands = (reply: BrandsReply | null): SocialBrand[] =>
  reply?.brands.filter(({ hidden }) => !hidden) ?? [];
