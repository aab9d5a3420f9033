import { lookUp } from '@/core/feature/lookUp';
import { toggled } from '@/core/feature/toggled';
import type { ViewContext } from '@/core/format/viewContext';

import { type Platform, platformsOf } from '../../data/platforms';
import type { SocialBrand } from '../../data/socialBrand';
import { type Collection, WEEKDAYS, weekdaysOf } from '../data/collection';

export interface CollectionForm {
  readonly brandId: string | null;
  readonly platforms: readonly Platform[];
  readonly name: string;
  readonly days: readonly number[];
  readonly time: string;
}

const PROBLEM_KEY = {
  brand: 'social.err_brand_platform',
  name: 'social.err_name',
  days: 'social.err_days',
  time: 'social.err_time',
} as const;
export type FormProblem = keyof typeof PROBLEM_KEY;
const SERVER_FIELDS = { schedule_days: 'days', platforms: 'brand', brand_id: 'brand', name: 'name' } as const;

export const DAY_PRESETS = [
  { key: 'social.every_day', days: WEEKDAYS },
  { key: 'social.sun_to_thu', days: [0, 1, 2, 3, 4] },
] as const;
export const presetOf = (days: readonly number[]) =>
  DAY_PRESETS.find((preset) => preset.days.join() === weekdaysOf(days).join());

export const emptyForm = (brandId: string | null): CollectionForm => ({
  brandId,
  platforms: [],
  name: '',
  days: WEEKDAYS,
  time: '10:00',
});

export const formOf = ({
  brand_id: brandId,
  platforms,
  name,
  schedule_days: days,
  time,
}: Collection): CollectionForm => ({ brandId, platforms, name, days, time });

export const toggleFormPlatform = (
  form: CollectionForm,
  brand: SocialBrand | undefined,
  platform: Platform,
): CollectionForm =>
  form.platforms.includes(platform) || brand?.[platform]
    ? { ...form, platforms: platformsOf(toggled(form.platforms, platform)) }
    : form;

export function formProblems(form: CollectionForm, brand: SocialBrand | undefined, editing: boolean): FormProblem[] {
  const hasAccounts = editing || form.platforms.every((platform) => brand?.[platform]);
  const isWrong = {
    brand: !form.brandId || form.platforms.length === 0 || !hasAccounts,
    name: !form.name.trim(),
    days: form.days.length === 0,
    time: !/^([01]\d|2[0-3]):[0-5]\d$/.test(form.time),
  };
  return (['brand', 'name', 'days', 'time'] as const).filter((field) => isWrong[field]);
}

export const problemTexts = (
  ctx: ViewContext,
  problems: readonly FormProblem[],
): Partial<Record<FormProblem, string>> =>
  Object.fromEntries(problems.map((field) => [field, ctx.t(PROBLEM_KEY[field])]));

export function formErrors(ctx: ViewContext, fields: readonly { readonly field: string }[]) {
  return problemTexts(
    ctx,
    fields.flatMap(({ field }) => lookUp(SERVER_FIELDS, field) ?? []),
  );
}

const settingsOf = ({ name, platforms, days, time }: CollectionForm) => ({
  name: name.trim(),
  platforms: platformsOf(platforms),
  schedule_days: weekdaysOf(days),
  time,
});

export const createCollectionBody = (form: CollectionForm) => ({ brand_id: form.brandId, ...settingsOf(form) });

/** Only what differs; null when nothing does. */
export function patchCollectionBody(collection: Collection, form: CollectionForm): object | null {
  const before = new Map(Object.entries(settingsOf(formOf(collection))));
  const changes = Object.entries(settingsOf(form)).filter(
    ([field, value]) => String(value) !== String(before.get(field)),
  );
  return changes.length > 0 ? Object.fromEntries(changes) : null;
}
