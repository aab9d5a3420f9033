/*
 * Holds what the ledger papers share: voucher words, amounts, the head, table rows, the page and a
 * grouping helper. A paper makes its head with ledgerHead and its rows with cellsRow and bandRow,
 * then hands them to ledgerPage, which joins them into one document. The rows go in as they are,
 * so they must already be finished HTML.
 */
import { dmy } from '@/core/format/days';
import { MINUS, plain } from '@/core/format/numbers';
import { bdi, esc } from '@/ui/paper/html';
import { TARVO_LOGO_PNG } from '@/ui/paper/logoPng';

const VOUCHERS = new Map([
  [4, 'سند مبيعات'],
  [0, 'رصيد سابق'],
  [2, 'سند مرتجع'],
]);
/**
 * A missing code counts as 4; a code outside the map gets the general word for a voucher.
 */
export const voucherType = (code: number | null): string => VOUCHERS.get(code ?? 4) ?? 'سند';

/**
 * Rounds to hundredths first, so 1234.567 is written from 1234.57, and null counts as 0. The
 * formatter's own minus sign gives way to a plain hyphen.
 */
export const money2 = (amount: number | null | undefined): string =>
  plain(Math.round((amount ?? 0) * 100) / 100, 2).replace(MINUS, '-');

/** The ERP keeps a salesman's phone and the year in his name. */
export function splitSalesman(text: string): { name: string; phone: string } {
  // "Name - 07701234567 - 2025" gives the phone 07701234567 and the name "Name". The leading 0 of
  // the phone is optional.
  const phone = /0?7\d{9}/.exec(text)?.[0] ?? '';
  // The phone goes first, because the next step blanks only whole runs of four digits that begin
  // with 20. Other numbers, such as 12, stay in the name.
  const name = (phone ? text.replace(phone, ' ') : text)
    .replace(/\d+/g, (digits) => (/^20\d\d$/.test(digits) ? ' ' : digits))
    .replace(/[-–·\s]+/g, ' ')
    .trim();
  // If only a phone or a year was there, the trimmed text itself is the name, so the name is not
  // lost.
  return { name: name || text.trim(), phone };
}

/**
 * `now` is cut by position and must look like 2026-04-10T08:30:00: the year, the day and the time
 * are taken as they stand, with no change of time zone.
 */
export function ledgerHead(title: string, now: string, user: string) {
  return {
    company: `مكتب تارفو العلمي -${now.slice(0, 4)}`,
    title,
    printDate: dmy(now.slice(0, 10)),
    printTime: now.slice(11, 19),
    user,
  };
}

export type Fact = readonly [label: string, value: string];

/** Without a signal a paper is made from a copy, and what was paid since that day is missing. */
export const balancesAsOf = (day: string | null, today: string): Fact[] =>
  day && day < today ? [['الأرصدة كما في', dmy(day)]] : [];

export const cellsRow = (cells: readonly (string | number)[]): string =>
  `<tr>${cells.map((cell) => `<td>${bdi(cell)}</td>`).join('')}</tr>`;

/** A heading or a sum: the label takes `span` columns. */
export const bandRow = (look: 'group' | 'sum', label: string, span: number, cells: readonly string[] = []): string =>
  `<tr class="${look}"><td colspan="${span}" class="label">${esc(label)}</td>${cells.map((cell) => `<td>${bdi(cell)}</td>`).join('')}</tr>`;

/**
 * The fixed table layout makes the given column widths hold. The break rules keep a row whole on
 * one sheet and a group's heading with the row after it.
 */
const STYLE = `*{box-sizing:border-box;-webkit-print-color-adjust:exact;print-color-adjust:exact}
body{margin:0;font:10px/1.5 Arial,"Geeza Pro","Noto Naskh Arabic",Tahoma,sans-serif;color:#000}
header{display:flex;justify-content:space-between;align-items:center;border-bottom:2px solid #B8040F;padding-bottom:6px}
header img{width:90px}h1{margin:0;font-size:16px;color:#B8040F}
.facts{display:flex;flex-wrap:wrap;gap:2px 22px;margin:8px 0}
table{width:100%;border-collapse:collapse;table-layout:fixed;font-size:9px}tr{break-inside:avoid}
th,td{border:1px solid #BBB;padding:3px 1px;text-align:center;overflow-wrap:anywhere}
th{background:#D9D9D9}.label{text-align:start;padding:3px 6px}
.group{background:#F2F2F2;font-weight:700;break-after:avoid}.sum{font-weight:700}`;

/** The A4 page of both statements: a head, some facts, and one table whose head repeats on every sheet. */
export function ledgerPage(
  head: ReturnType<typeof ledgerHead>,
  facts: readonly Fact[],
  heads: readonly string[],
  widths: readonly number[],
  rows: readonly string[],
): string {
  // The print time and the user follow the caller's facts. A fact without a value is left out
  // together with its label.
  const all: Fact[] = [...facts, ['تاريخ الطباعة', `${head.printDate} ${head.printTime}`], ['المستخدم', head.user]];
  return `<!DOCTYPE html><html dir="rtl" lang="ar"><head><meta charset="utf-8"><meta name="viewport" content="width=730"><style>${STYLE}</style></head><body>
<header><div><b>${esc(head.company)}</b><h1>${esc(head.title)}</h1></div><img src="${TARVO_LOGO_PNG}" alt="TARVO"></header>
<div class="facts">${all
    .filter(([, value]) => value)
    .map(([label, value]) => `<span><b>${label}:</b> ${bdi(value)}</span>`)
    .join('')}</div>
<table><colgroup>${widths.map((width) => `<col style="width:${width}%">`).join('')}</colgroup>
<thead><tr>${heads.map((text) => `<th>${text}</th>`).join('')}</tr></thead><tbody>${rows.join('')}</tbody></table></body></html>`;
}

/** Groups in the order of their first members. */
export function groupsOf<Item, Key>(items: readonly Item[], keyOf: (item: Item) => Key): [Key, Item[]][] {
  const groups = new Map<Key, Item[]>();
  for (const item of items) {
    const key = keyOf(item);
    // `push` returns the new length, which is never 0, so the condition holds only for a key that
    // has no group yet.
    if (!groups.get(key)?.push(item)) groups.set(key, [item]);
  }
  return [...groups];
}
