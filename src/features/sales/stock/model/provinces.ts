import { oneOf } from '@/core/feature/parse';
import { compareNames } from '@/core/format/compareNames';
import { iso } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';

export const PROVINCE_CODES = [
  'an',
  'bb',
  'bg',
  'bs',
  'dq',
  'dy',
  'dh',
  'er',
  'hl',
  'kb',
  'kk',
  'my',
  'mu',
  'nj',
  'ms',
  'qd',
  'sd',
  'sl',
  'ws',
] as const;
export const UNLISTED_PROVINCE_CODES: readonly string[] = ['dh', 'sl', 'hl'];

export function provinceName(ctx: ViewContext, code: string | null | undefined): string | null {
  const bare = code?.trim();
  if (!bare) return null;
  const known = oneOf(bare.toLowerCase(), PROVINCE_CODES);
  return known ? ctx.t(`sales.province_${known}`) : iso(ctx, bare.toUpperCase());
}

export function provinceOptions(ctx: ViewContext, current: string | null) {
  const option = (value: string, label: string) => ({
    value,
    label,
    selected: value === (current ?? '').toUpperCase(),
  });
  const compare = compareNames(ctx.lang);
  const provinces = PROVINCE_CODES.filter((code) => !UNLISTED_PROVINCE_CODES.includes(code))
    .map((code) => option(code.toUpperCase(), ctx.t(`sales.province_${code}`)))
    .toSorted((a, b) => compare(a.label, b.label));
  return [option('', ctx.t('sales.all_provinces')), ...provinces];
}
