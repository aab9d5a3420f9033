import { isolate } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { joinNames } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { personVM } from '../../kit/personVM';
import { brandCoverCount, brandDayBody, type BrandDayForm, brandMembers } from '../data/brandDayForm';
import type { BrandDayItem, BrandDaysOff } from '../data/parseTeamRules';

const APPLIES = ['team', 'only', 'except'] as const;

/** What the lines about a day are made of. */
export const itemWords = ({ t, lang }: ViewContext, { brand, from, to, reason, covered }: BrandDayItem) => ({
  brand: run(brand.name, lang),
  dates: dateRange(t, from, to),
  reason: isolate(reason),
  count: covered.length,
});

function itemVM(ctx: ViewContext, item: BrandDayItem) {
  const { t, lang } = ctx;
  const words = itemWords(ctx, item);
  const names = joinNames(
    item.left_out.map(({ name }) => run(name, lang)),
    lang,
  );
  return {
    id: item.id,
    title: t('team_rules.brand_item_title', words),
    meta: t('team_rules.brand_item_meta', words),
    setBy: item.set_by && t('team_rules.brand_set_by', { name: run(item.set_by, lang) }),
    leftOut: names ? t('team_rules.brand_left_out', { names }) : null,
    started: item.editable ? null : t('team_rules.brand_started'),
    editable: item.editable,
  };
}

function formVM(ctx: ViewContext, days: BrandDaysOff, form: BrandDayForm, cmId: string | null) {
  const { t, lang } = ctx;
  return {
    brands: days.brands.map(({ id, name }) => ({ value: id, label: run(name, lang), selected: id === form.brandId })),
    applies: APPLIES.map((value) => ({
      value,
      label: t(`team_rules.brand_who_${value}`),
      selected: value === form.applies,
    })),
    showPeople: form.applies !== 'team',
    members: brandMembers(days, form.brandId).map((person) => ({
      person: personVM(ctx, person),
      selected: form.people.includes(person.id),
    })),
    count: form.brandId && t('team_rules.brand_count', { count: brandCoverCount(days, form) }),
    save: brandDayBody(form, cmId) !== null,
  };
}

export const brandDaysVM = (ctx: ViewContext, days: BrandDaysOff, form: BrandDayForm | null, cmId: string | null) => ({
  title: ctx.t('team_rules.brand_title'),
  explain: ctx.t('team_rules.brand_explain'),
  none: days.items.length === 0 ? ctx.t('team_rules.brand_none') : null,
  items: days.items.map((item) => itemVM(ctx, item)),
  canAdd: days.brands.length > 0 && !form,
  form: form && formVM(ctx, days, form, cmId),
});

export type BrandItemVM = ReturnType<typeof itemVM>;
export type BrandFormVM = ReturnType<typeof formVM>;
