import type { Store } from '../../company/places';
import type { Words } from '../../people';
import type { Lang } from './report';

/** The words of a workbook. */
export function sayIn(lang: Lang) {
  const say = (ar: string, en: string): string => (lang === 'ar' ? ar : en);
  const storeName = (store: Store): string => (store === 10 ? say('بغداد', 'Baghdad') : say('أربيل', 'Erbil'));
  return { say, storeName, money: { format: '#,##0' } };
}

/** For what the app names in its own language. */
export const namesOf = ({ ar, en }: Words) => ({ name: en, name_ar: ar });

export const clientName = (client: { readonly name: string; readonly arabic_name: string | null }, lang: Lang) =>
  (lang === 'ar' ? client.arabic_name : null) ?? client.name;
