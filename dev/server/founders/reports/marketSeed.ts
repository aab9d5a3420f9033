import type { Province } from '../../company/places';
import type { Words } from '../../people';

// What the market agent would send: none of it follows from the company's own records.

export const US = 'Tarvo';

export interface MarketProduct {
  /** Its ingredient. The beginnings of the code are the classes that it is in. */
  readonly code: string;
  readonly name: string;
  readonly company: string;
  /** Sold in the whole country in a usual month, in thousands of packs. */
  readonly size: number;
  /** Points of growth a month, in percent. */
  readonly growth: number;
}

/** How long the code of a class is, by its level. */
export const CODE_LENGTH: Readonly<Record<string, number>> = { 1: 1, 2: 3, 3: 4, 4: 5, 5: 7 };

const RIVALS = ['Norvela', 'Tessora', 'Kelmiro', 'Orvanta'] as const;

const CLASSES: readonly (readonly [code: string, ar: string, en: string])[] = [
  ['C', 'القلب والأوعية', 'Heart and vessels'],
  ['C07', 'حاصرات بيتا', 'Beta blockers'],
  ['C08', 'حاصرات الكالسيوم', 'Calcium blockers'],
  ['C09', 'أدوية الضغط', 'Blood pressure'],
  ['C10', 'الدهون', 'Blood fats'],
  ['A', 'المعدة', 'Stomach'],
  ['A02', 'أدوية الحموضة', 'Acid medicines'],
  ['A02A', 'مضادات الحموضة', 'Antacids'],
  ['A02B', 'مثبطات الحموضة', 'Acid reducers'],
  ['D', 'الجلد', 'Skin'],
  ['D02', 'المرطبات', 'Moisturisers'],
  ['D07', 'كريمات الالتهاب', 'Inflammation creams'],
];

/** A finer class without a name of its own has that of the one above it, with its code. */
export function className(code: string): Words {
  const [found, ar, en] = CLASSES.findLast(([start]) => code.startsWith(start)) ?? [code, code, code];
  const isOwn = found === code || code.length === CODE_LENGTH['3'];
  return isOwn ? { ar, en } : { ar: `${ar} ${code}`, en: `${en} ${code}` };
}

/** By ingredient: our product with its size and growth, if we have one, and the sizes of the rivals. */
const MARKETS: readonly (readonly [
  code: string,
  ours: readonly [name: string, size: number, growth: number] | null,
  rivals: readonly number[],
])[] = [
  ['C07AB02', ['Cardeva XR', 22, 2], [31, 18, 9]],
  ['C07AB07', null, [12, 0, 14]],
  ['C08CA01', ['Cardeva', 64, 1], [38, 27, 11, 6]],
  ['C09AA02', ['Cardeva Plus', 19, -3], [41, 22, 17]],
  ['C10AA05', null, [52, 33, 21, 8]],
  ['A02AD01', ['Gastera Suspension', 35, 3], [28, 16]],
  ['A02BC01', ['Gastera', 47, 0], [58, 24, 13]],
  ['A02BC05', null, [0, 19, 7]],
  ['D02AX01', ['Dermalin', 26, 4], [21, 12, 5]],
  ['D07AC01', ['Dermalin Gel', 9, 6], [34, 25, 10]],
];

export const MARKET: readonly MarketProduct[] = MARKETS.flatMap(([code, ours, rivals]) => {
  const others = rivals.flatMap((size, at) => {
    const company: string = RIVALS[at]!;
    return size
      ? {
          code,
          name: `${company} ${code}`,
          company,
          size,
          growth: ((size * 7) % 9) - 4,
        }
      : [];
  });
  return ours ? others.concat({ code, name: ours[0], company: US, size: ours[1], growth: ours[2] }) : others;
});

/** Of the country's market. */
export const PROVINCE_SHARE: Readonly<Record<Province, number>> = {
  BG: 0.38,
  BS: 0.16,
  MS: 0.14,
  ER: 0.12,
  DQ: 0.08,
  NJ: 0.07,
  KB: 0.05,
};
