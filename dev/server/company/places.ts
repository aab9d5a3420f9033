/*
 * Fixed tables of where the sample company works: provinces, town quarters, its two stores, the
 * depots and the ERP's salesmen. Province codes tie them together: a quarter lies in one, a depot
 * serves one or more, and storeOf turns one into a store number.
 */
import type { Words } from '../people';

export const PROVINCES = {
  BG: { ar: 'بغداد', en: 'Baghdad' },
  BS: { ar: 'البصرة', en: 'Basra' },
  DQ: { ar: 'ذي قار', en: 'Dhi Qar' },
  ER: { ar: 'أربيل', en: 'Erbil' },
  NJ: { ar: 'النجف', en: 'Najaf' },
  KB: { ar: 'كربلاء', en: 'Karbala' },
  MS: { ar: 'نينوى', en: 'Nineveh' },
} as const satisfies Record<string, Words>;
/**
 * Taken from the table's keys, so a code added there is accepted everywhere at once, and storeOf
 * sends it to store 10 until told otherwise.
 */
export type Province = keyof typeof PROVINCES;

export interface Point {
  readonly lat: number;
  readonly lng: number;
}

/** A quarter of a town, with its centre. */
export interface Quarter extends Point {
  readonly id: number;
  readonly name: Words;
  readonly province: Province;
}

/**
 * The id is the place in the list, from 1 for Mansour to 15 for Zuhur. A new quarter belongs at
 * the end, as one put in between would shift the ids after it.
 */
export const AREAS: readonly Quarter[] = (
  [
    ['المنصور', 'Mansour', 'BG', 33.315, 44.345],
    ['الحارثية', 'Harthiya', 'BG', 33.311, 44.366],
    ['اليرموك', 'Yarmouk', 'BG', 33.299, 44.337],
    ['الكاظمية', 'Kadhimiya', 'BG', 33.379, 44.34],
    ['السيدية', 'Saydiya', 'BG', 33.253, 44.352],
    ['الكرادة', 'Karrada', 'BG', 33.303, 44.425],
    ['الأعظمية', 'Adhamiya', 'BG', 33.37, 44.365],
    ['زيونة', 'Zayouna', 'BG', 33.326, 44.453],
    ['شارع فلسطين', 'Palestine Street', 'BG', 33.356, 44.421],
    ['العشار', 'Ashar', 'BS', 30.517, 47.838],
    ['الناصرية', 'Nasiriyah', 'DQ', 31.045, 46.26],
    ['عنكاوا', 'Ankawa', 'ER', 36.229, 43.994],
    ['حي السعد', 'Hay al-Saad', 'NJ', 32.009, 44.34],
    ['حي الحسين', 'Hay al-Hussein', 'KB', 32.6, 44.01],
    ['الزهور', 'Zuhur', 'MS', 36.38, 43.18],
  ] as const
).map(([ar, en, province, lat, lng], at) => ({ id: at + 1, name: { ar, en }, province, lat, lng }));

/** The company's own two stores, by their numbers in the ERP. */
export const STORES = { 10: 'baghdad', 20: 'erbil' } as const;
/**
 * The keys are numeric, so the type is the numbers 10 and 20 and not text.
 */
export type Store = keyof typeof STORES;

/**
 * Erbil and Nineveh belong to store 20, and every other province to store 10.
 */
export const storeOf = (province: Province): Store => (province === 'ER' || province === 'MS' ? 20 : 10);

/** A wholesaler: it buys from the company and delivers what pharmacies order in the channel. */
export interface Depot {
  readonly key: string;
  readonly name: Words;
  readonly cust_acc: string;
  readonly province: Province;
  readonly serves: readonly Province[];
}

/**
 * The first province served is also where the depot lies, so the order counts: Babil serves KB and
 * NJ and lies in KB. The key is the English name in lower case, such as "dijla", and addInvoice
 * takes it as a customer, so renaming a depot changes its key. Baghdad has two depots, so a
 * province alone does not settle which one delivers.
 */
export const DEPOTS: readonly Depot[] = (
  [
    ['Dijla', 'دجلة', '41020', ['BG']],
    ['Rafidain', 'الرافدين', '41027', ['BG']],
    ['Babil', 'بابل', '41041', ['KB', 'NJ']],
    ['Furat', 'الفرات', '41055', ['DQ']],
    ['Shatt', 'الشط', '41062', ['BS']],
    ['Shimal', 'الشمال', '41069', ['ER', 'MS']],
  ] as const
).map(([en, ar, cust_acc, serves]) => ({
  key: en.toLowerCase(),
  name: { ar: `مذخر ${ar}`, en: `${en} Depot` },
  cust_acc,
  province: serves[0],
  serves,
}));

/** The ERP's salesmen, by number. They are no employees. */
export const SALESMEN = {
  '11': { ar: 'مبيعات الجنوب', en: 'South sales' },
  '12': { ar: 'مبيعات المذاخر', en: 'Depot sales' },
  '13': { ar: 'مبيعات الشمال', en: 'North sales' },
  '14': { ar: 'صيدليات بغداد', en: 'Baghdad pharmacies' },
} as const satisfies Record<string, Words>;

/** The salesman that an employee's account is tied to, by the employee's number. */
export const SALESMAN_OF: ReadonlyMap<number, keyof typeof SALESMEN> = new Map([
  [1004, '11'],
  [1040, '12'],
  [1041, '14'],
]);
