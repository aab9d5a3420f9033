import type { Json } from '../area';
import { by } from '../company/by';
import { monthOf } from '../company/calendar';
import { type Line, total } from '../company/ledger';
import { PROVINCES } from '../company/places';
import { productOf } from '../company/products';
import { type Sheet, writeWorkbook, XLSX } from '../core/workbook';
import { personOf, type Words } from '../people';
import { dayAt } from '../sampleTime';
import { bySeller, type Order } from './exportParams';

const WORDS = {
  about: { ar: 'عن الملف', en: 'About' },
  summary: { ar: 'الملخص', en: 'Summary' },
  reps: { ar: 'المندوبين', en: 'Representatives' },
  products: { ar: 'المنتجات', en: 'Products' },
  provinces: { ar: 'المناطق', en: 'Areas' },
  month: { ar: 'الشهر', en: 'Month' },
  rep: { ar: 'المندوب', en: 'Representative' },
  product: { ar: 'المنتج', en: 'Product' },
  province: { ar: 'المنطقة', en: 'Area' },
  pieces: { ar: 'القطع', en: 'Pieces' },
  orders: { ar: 'الطلبيات', en: 'Orders' },
  net: { ar: 'صافي المبيعات (دينار)', en: 'Net sales (IQD)' },
  share: { ar: 'من القطع', en: 'Of all pieces' },
  total: { ar: 'المجموع', en: 'Total' },
  report: { ar: 'التقرير', en: 'Report' },
  from: { ar: 'من', en: 'From' },
  to: { ar: 'إلى', en: 'To' },
  filters: { ar: 'التصفية', en: 'Filters' },
  made: { ar: 'يوم التجهيز', en: 'Made on' },
} as const satisfies Record<string, Words>;

const GROUPS = {
  summary: { head: 'month', keyOf: ({ invoice }: Line) => monthOf(invoice.day), nameOf: () => null },
  reps: { head: 'rep', keyOf: ({ invoice }: Line) => invoice.seller ?? '', nameOf: null },
  products: { head: 'product', keyOf: ({ sku }: Line) => sku, nameOf: (sku: string) => productOf(sku).name },
  provinces: {
    head: 'province',
    keyOf: ({ invoice }: Line) => invoice.province as string,
    nameOf: (key: string) => PROVINCES[key as keyof typeof PROVINCES],
  },
} as const;

/** `plan` may ask for more rows, or for a text in a cell. */
export async function reportWorkbook({ kind, sheets, params, months, slice, lines }: Order, plan: Json) {
  const { state, money, person } = slice;
  const { language } = person;
  const say = (word: keyof typeof WORDS) => WORDS[word][language];
  const nameOf = (group: keyof typeof GROUPS, key: string): string => {
    if (group === 'reps') return personOf(state, key).name[language];
    return GROUPS[group].nameOf?.(key)?.[language] ?? key;
  };

  function sheetOf(name: string, group: keyof typeof GROUPS, own: readonly Line[]): Sheet {
    const all = total(own);
    const figures = (some: readonly Line[]) => {
      const { pieces, orders, net } = total(some);
      return [pieces, orders, all.pieces ? pieces / all.pieces : 0, ...(money ? [net] : [])];
    };
    const groups = [...by(own, GROUPS[group].keyOf)].toSorted(([a], [b]) => a.localeCompare(b));
    return {
      name,
      title: name,
      columns: [
        { head: say(GROUPS[group].head), width: 28 },
        { head: say('pieces'), format: '#,##0' },
        { head: say('orders'), format: '#,##0' },
        { head: say('share'), format: '0.0%' },
        ...(money ? [{ head: say('net'), format: '#,##0' }] : []),
      ],
      rows: groups.map(([key, some]) => [nameOf(group, key) as string | number].concat(figures(some))),
      totals: [say('total'), ...figures(own)],
    };
  }

  const chosen = Object.entries(params).filter(([name]) => !name.startsWith('period'));
  const about: Sheet = {
    name: say('about'),
    columns: [
      { head: say('report'), width: 22 },
      { head: kind, width: 40 },
    ],
    rows: [
      [say('from'), months[0] ?? ''],
      [say('to'), months.at(-1) ?? ''],
      [say('made'), dayAt(state)],
      ...chosen.map(([name, value]) => [`${say('filters')}: ${name}`, String(value)]),
      ...(typeof plan['cellText'] === 'string' ? [['', plan['cellText']]] : []),
      ...Array.from({ length: Number(plan['extraRows'] ?? 0) }, (_, at) => [`${at + 1}`, at * 12_500]),
    ],
  };
  const perRep = params['rep_sheets'] === true ? [...bySeller(lines)] : [];
  const book = await writeWorkbook(
    [
      about,
      ...sheets.map((id) => sheetOf(say(id as 'summary'), id as keyof typeof GROUPS, lines)),
      ...perRep.map(([id, own]) => sheetOf(personOf(state, id).name[language], 'products', own)),
      { name: 'Source', columns: [{ head: 'order' }], rows: [[JSON.stringify(params)]], hidden: true },
    ],
    language,
  );
  return { name: `Sales ${months.at(-1)}.xlsx`, mime: XLSX, bytes: book };
}
