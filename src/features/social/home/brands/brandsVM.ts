import { numberOf } from '@/core/feature/parse';
import { counted, num } from '@/core/format/figures';
import { pick } from '@/core/format/names';
import { searchIncludes } from '@/core/format/search';
import type { ViewContext } from '@/core/format/viewContext';

import { brandPlatforms, type BrandsReply, configured, type SocialBrand } from '../../data/socialBrand';
import { COUNTED_STATUSES } from '../../data/socialPost';
import { STATUS_KEY } from '../../kit/statusPill';
import { platformMarks } from '../../kit/words';

const brandCardVM = (ctx: ViewContext, brand: SocialBrand) => ({
  key: brand.brand_id,
  name: pick(brand.name, ctx.lang),
  platforms: platformMarks(ctx, brandPlatforms(brand)),
  note: configured(brand) ? null : ctx.t('social.brand_not_configured'),
  counts: COUNTED_STATUSES.map((status) => ({
    value: num(ctx, numberOf(brand.counts[status])),
    label: ctx.t(STATUS_KEY[status]),
  })).filter(({ value }) => value !== null),
  hidden: brand.hidden,
  toggle: ctx.t(brand.hidden ? 'social.unhide' : 'social.hide'),
});
export type BrandCardView = ReturnType<typeof brandCardVM>;

const matchBrand = ({ name, code }: SocialBrand, query: string): boolean =>
  !query.trim() || [name.ar, name.en, code].some((text) => searchIncludes(text, query));

export function brandsVM(ctx: ViewContext, reply: BrandsReply, query: string, showHidden: boolean) {
  const cards = reply.brands.filter((brand) => matchBrand(brand, query)).map((brand) => brandCardVM(ctx, brand));
  return {
    visible: cards.filter(({ hidden }) => !hidden),
    hidden: showHidden ? cards.filter(({ hidden }) => hidden) : [],
    // all hidden brands, whatever is searched for
    showHidden: showHidden || reply.hidden_count === 0 ? null : counted(ctx, 'social.show_hidden', reply.hidden_count),
  };
}
