import { lookUp } from '@/core/feature/lookUp';
import { pick } from '@/core/format/names';

import { commonestFirst } from './book/commonestFirst';

type Name = string | null | undefined;

const PROVINCES = {
  BG: ['Baghdad', 'بغداد'],
  ER: ['Erbil', 'أربيل'],
  SL: ['Sulaymaniyah', 'السليمانية'],
  DH: ['Duhok', 'دهوك'],
  HL: ['Halabja', 'حلبجة'],
  MS: ['Nineveh', 'نينوى'],
  KK: ['Kirkuk', 'كركوك'],
  SD: ['Salah al-Din', 'صلاح الدين'],
  DY: ['Diyala', 'ديالى'],
  AN: ['Anbar', 'الأنبار'],
  BB: ['Babil', 'بابل'],
  KB: ['Karbala', 'كربلاء'],
  NJ: ['Najaf', 'النجف'],
  QD: ['Qadisiyah', 'القادسية'],
  WS: ['Wasit', 'واسط'],
  MU: ['Muthanna', 'المثنى'],
  DQ: ['Dhi Qar', 'ذي قار'],
  MY: ['Maysan', 'ميسان'],
  BS: ['Basra', 'البصرة'],
} as const;

export function provinceLabel(code: string, lang: string): string {
  const [en, ar] = lookUp(PROVINCES, code) ?? [code, code];
  return pick({ ar, en }, lang);
}

export const areaName = ({ ar, en }: { readonly ar?: Name; readonly en?: Name }, lang: string): string =>
  pick({ ar: ar ?? '', en: en ?? '' }, lang);

type Placed = Readonly<Partial<Record<'area_ar' | 'area_en' | 'district_ar' | 'district_en', Name>>>;

export const clientAreaText = (client: Placed, lang: string): string | null =>
  areaName({ ar: client.area_ar, en: client.area_en }, lang) ||
  areaName({ ar: client.district_ar, en: client.district_en }, lang) ||
  null;

export const provincesOf = (areas: readonly { readonly province: Name }[]): string[] =>
  commonestFirst(areas.map(({ province }) => province));

export const repProvince = (home: Name, clients: readonly { readonly province_code?: Name }[]): string | null =>
  home || (commonestFirst(clients.map(({ province_code: code }) => code))[0] ?? null);
