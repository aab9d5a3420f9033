/*
 * Answers a founder's question by matching words, then reading figures from the ledger or from a
 * report. answerTo picks a topic from the question, its thread or the report it was asked from;
 * the topic builds blocks for the screen and sheets with the same figures. The period and the
 * narrowing to brands or products are worked out from the same asking wherever they are needed, so
 * nothing is kept between questions. If no topic fits, the reply lists the questions that can be
 * answered.
 */
import { recordOf, textOf } from '../../../src/core/feature/parse';
import { monthName } from '../../../src/core/format/dates';
import type { Json, State } from '../area';
import { by, sum } from '../company/by';
import { addMonths, monthOf, type Span, spanOf } from '../company/calendar';
import { clientOf } from '../company/clients';
import { linesOf } from '../company/ledger';
import { PROVINCES } from '../company/places';
import { PRODUCTS } from '../company/products';
import type { Sheet } from '../core/workbook';
import { BRANDS, type Words } from '../people';
import { monthAt } from '../sampleTime';
import { ALL_RULES, readPeriod, spanBefore } from './period';
import { askedOf, freshnessOf, type FoundersReport, type Lang } from './reports/report';
import { reportOf } from './reports/reports';

// There is no model behind the assistant: words of both languages choose an answer out of the company's own records.

export interface Asking {
  readonly state: State;
  readonly lang: Lang;
  readonly question: string;
  /** The questions before it in its thread, the last one first. */
  readonly earlier: readonly string[];
  /** What it was asked about: a report with its filters, an alert, or nothing. */
  readonly about: Json;
  /**
   * narrowed reads two keys of it: items, a list of product codes or English product names, and
   * brand, a channel key or an English brand name.
   */
  readonly focus: Json;
}

export interface Answer {
  readonly blocks: readonly Json[];
  /** The same figures as tables, for a workbook or slides. */
  readonly sheets: readonly Sheet[];
  readonly sources: FoundersReport['sources'];
}

/**
 * The order matters: others take the first entry as Baghdad and the second as Erbil, and find a
 * store's column in a sheet by its position here.
 */
const STORES = [
  { store: 10, name: { ar: 'بغداد', en: 'Baghdad' } },
  { store: 20, name: { ar: 'أربيل', en: 'Erbil' } },
] as const;
const MILLION = 1_000_000;

/**
 * Rounded to whole millions, so 12,600,000 reads as 13 million. Exact figures are in the tiles and
 * tables.
 */
const money = (iqd: number, lang: Lang): string =>
  `${Math.round(iqd / MILLION)} ${lang === 'ar' ? 'مليون د.ع' : 'million IQD'}`;

/** What the ordering channel calls a brand. */
export const channelKey = ({ id }: Pick<(typeof BRANDS)[number], 'id'>): string => id.slice(2);

/** What the focus, or a name in the question, leaves of brands and products. */
function narrowed({ focus, question }: Asking) {
  const items = Array.isArray(focus['items']) ? (focus['items'] as string[]) : [];
  // A brand named in the question adds to the one in the focus rather than replacing it. Both
  // names are tried whatever the language of the asking, but upper and lower case have to match.
  const brands = BRANDS.filter((brand) => {
    const { ar, en } = brand.name;
    return [channelKey(brand), en].includes(String(focus['brand'])) || question.includes(ar) || question.includes(en);
  });
  // Products come from the focus alone; their names are not looked for in the question.
  const skus = PRODUCTS.filter(({ sku, name }) => items.includes(sku) || items.includes(name.en));
  // A key is left out when nothing matched. An empty list in its place would ask the ledger for no
  // brands at all instead of leaving the brands open.
  return {
    ...(brands.length > 0 && { brands: brands.map(({ id }) => id) }),
    ...(skus.length > 0 && { skus: skus.map(({ sku }) => sku) }),
  };
}

/** The report that it was asked from, and what that was narrowed to. */
const reportIn = ({ about }: Asking) => ({
  key: about['kind'] === 'report' ? textOf(about['key']) : null,
  params: new URLSearchParams(recordOf(about['params']) as Record<string, string>),
});

/** The time that the question names, else that of its report, else this month. */
function spanAsked(asking: Asking): Span {
  // The words in the question win over the period of the report it was asked from.
  if (/last month|الشهر الماضي/i.test(asking.question)) return spanOf(monthAt(asking.state, -1));
  const { params } = reportIn(asking);
  // the market's "latest" is no time for sales
  const isTime = !params.has('period') || ALL_RULES.some((rule) => rule === params.get('period'));
  const periods = { rules: ALL_RULES, custom: true, usual: 'this_month' } as const;
  // With a period that is not among the rules, all params are set aside, any dates among them too.
  return readPeriod(asking.state, isTime ? params : new URLSearchParams(), periods);
}

/**
 * The brand is spread last, so it replaces the brands that narrowed chose, while a narrowing to
 * products stays in force.
 */
function sold(asking: Asking, store: 10 | 20, span: Span, brand?: string): number {
  const filter = { source: 'erp', store, ...span, ...narrowed(asking), ...(brand && { brands: [brand] }) } as const;
  return sum(linesOf(asking.state, filter), ({ net }) => net);
}

/**
 * Cells are tied to their columns by position, as c0, c1 and so on, so a row must have its cells
 * in the order of the columns. Dates are cut to their day in UTC.
 */
function table(sheet: Sheet): Json {
  const columns = sheet.columns.map(({ head }, at) => ({ key: `c${at}`, label: head }));
  const rowOf = (cells: Sheet['rows'][number]) =>
    Object.fromEntries(
      cells.map((cell, at) => [`c${at}`, cell instanceof Date ? cell.toISOString().slice(0, 10) : cell]),
    );
  // Without totals this is undefined, and spreading it adds no total_row.
  const total = sheet.totals && { total_row: rowOf(sheet.totals) };
  return { type: 'table', title: sheet.name, columns, rows: sheet.rows.map(rowOf), ...total };
}

/**
 * Without a narrowing to brands, the whole list is shown.
 */
const brandsSeen = (asking: Asking) => {
  const { brands } = narrowed(asking);
  return BRANDS.filter(({ id }) => !brands || brands.includes(id));
};

/**
 * One row per brand, with its name first and then the stores. The totals rely on that: they add up
 * cells 1 and 2 and put their label in cell 0.
 */
function brandSheet(asking: Asking): Sheet {
  const { lang } = asking;
  const say = (ar: string, en: string) => (lang === 'ar' ? ar : en);
  const rows = brandsSeen(asking).map(({ id, name }) => {
    const [baghdad, erbil] = STORES.map(({ store }) => sold(asking, store, spanAsked(asking), id));
    return [name[lang], baghdad ?? 0, erbil ?? 0];
  });
  return {
    name: say('المبيعات حسب البراند', 'Sales by brand'),
    columns: [
      { head: say('البراند', 'Brand'), width: 24 },
      ...STORES.map(({ name }) => ({ head: name[lang], format: '#,##0' })),
    ],
    rows,
    totals: [say('المجموع', 'Total'), ...[1, 2].map((at) => sum(rows, (row) => Number(row[at])))],
  };
}

/**
 * The tiles and the table follow the period asked for, while the chart shows the six months up to
 * the current one, whatever the question says. Its figures are still narrowed to the brands and
 * products asked about.
 */
function sales(asking: Asking): Answer {
  const { state, lang } = asking;
  // Counts from five months back to the current one, oldest first, so the chart runs from left to
  // right.
  const months = Array.from({ length: 6 }, (_, at) => addMonths(monthAt(state), at - 5));
  const span = spanAsked(asking);
  const figures = STORES.map(({ store, name }) => {
    // The change is against the span before: 120 after 100 is 20 percent. Where nothing was sold
    // before, it is null, as there is nothing to divide by.
    const [now, before] = [sold(asking, store, span), sold(asking, store, spanBefore(span))];
    return { store, name: name[lang], now, delta: before ? (100 * (now - before)) / before : null };
  });
  const line = figures.map(({ name, now }) => `${name} ${money(now, lang)}`).join(lang === 'ar' ? '، ' : ', ');
  const sheet = brandSheet(asking);
  return {
    sources: ['alpha'],
    sheets: [sheet],
    blocks: [
      { type: 'headline', text: lang === 'ar' ? `المبيعات: ${line}` : `Sales: ${line}` },
      {
        type: 'tiles',
        tiles: figures.map(({ store, now, delta }) => ({
          label: { ar: 'المبيعات', en: 'Sales' },
          value: now,
          unit: 'iqd',
          delta_pct: delta,
          store: String(store),
        })),
      },
      {
        type: 'chart',
        kind: 'line',
        title: lang === 'ar' ? 'آخر ستة أشهر' : 'The last six months',
        unit: 'iqd',
        labels: months.map((month) => monthName(Number(month.slice(5)), lang, 'short')),
        series: STORES.map(({ store, name }) => ({
          name: name[lang],
          store: String(store),
          values: months.map((month) => sold(asking, store, spanOf(month))),
        })),
      },
      table(sheet),
      {
        type: 'note',
        text: lang === 'ar' ? `من ${span.from} لغاية ${span.to}.` : `From ${span.from} to ${span.to}.`,
      },
    ],
  };
}

/**
 * The bars are read from the rows of the sheet, so the chart and the table cannot differ.
 */
function stores(asking: Asking): Answer {
  const { lang } = asking;
  const [a, b] = STORES.map(({ store, name }) => ({ label: name, value: sold(asking, store, spanAsked(asking)) }));
  const sheet = brandSheet(asking);
  return {
    sources: ['alpha'],
    sheets: [sheet],
    blocks: [
      { type: 'compare', unit: 'iqd', a, b },
      {
        type: 'chart',
        kind: 'bar',
        title: sheet.name,
        unit: 'iqd',
        labels: sheet.rows.map(([name]) => name),
        series: STORES.map(({ store, name }, at) => ({
          name: name[lang],
          store: String(store),
          values: sheet.rows.map((row) => row[at + 1]),
        })),
      },
      table(sheet),
    ],
  };
}

/**
 * Ranks pharmacies by what they ordered through the channel, not by the sales that the other
 * answers add up. The ranking keeps to the period asked for; the column chart of orders has its
 * own six months.
 */
function top(asking: Asking): Answer {
  const { state, lang } = asking;
  const say = (ar: string, en: string) => (lang === 'ar' ? ar : en);
  const months = Array.from({ length: 6 }, (_, at) => addMonths(monthAt(state), at - 5));
  const filter = { source: 'channel', ...narrowed(asking) } as const;
  const lines = linesOf(state, { ...filter, ...spanAsked(asking) });
  // Lines are summed by customer, and the twelve largest are kept. A customer without a client
  // record keeps its place in the ranking under a dash, with no province.
  const best = [...by(lines, ({ invoice }) => invoice.customer)]
    .map(([id, own]) => ({ client: clientOf(state, id), value: sum(own, ({ net }) => net) }))
    .toSorted((x, y) => y.value - x.value)
    .slice(0, 12)
    .map(({ client, value }) => ({
      label: { en: client?.name ?? '—', ar: client?.arabic_name ?? client?.name ?? '—' },
      value,
      sub: client ? PROVINCES[client.province_code][lang] : null,
    }));
  // Read from the first day of the oldest month, so that the chart has its earlier columns even
  // when the question is about a single week.
  const orders = by(linesOf(state, { ...filter, from: spanOf(months[0]!).from }), ({ invoice }) =>
    monthOf(invoice.day),
  );
  // An order has a line for each product, so invoice numbers are counted once through a set. A
  // month without orders gives an empty set and so 0.
  const countIn = (month: string) => new Set(orders.get(month)?.map(({ invoice }) => invoice.no)).size;
  const sheet: Sheet = {
    name: say('أعلى الصيدليات', 'Top pharmacies'),
    columns: [
      { head: say('الصيدلية', 'Pharmacy'), width: 34 },
      { head: say('المحافظة', 'Province') },
      { head: say('الطلبات بالدينار', 'Orders (IQD)'), format: '#,##0' },
    ],
    rows: best.map(({ label, sub, value }) => [label[lang], sub, value]),
  };
  return {
    sources: ['vendaro'],
    sheets: [sheet],
    blocks: [
      { type: 'ranking', title: sheet.name, unit: 'iqd', items: best },
      {
        type: 'chart',
        kind: 'column',
        title: say('الطلبات بالشهر', 'Orders a month'),
        unit: 'count',
        labels: months.map((month) => monthName(Number(month.slice(5)), lang, 'short')),
        series: [{ name: say('الطلبات', 'Orders'), values: months.map(countIn) }],
        highlight_index: months.length - 1,
      },
      table(sheet),
    ],
  };
}

/** Any report, by its tables. */
const fromReport =
  (key: string, title: Words) =>
  (asking: Asking): Answer | null => {
    // Looked up when the question is answered, not when the topics are set up. If there is no such
    // report, null makes answerTo fall back to the list of questions.
    const report = reportOf(key);
    if (!report) return null;
    const { state, lang } = asking;
    const asked = reportIn(asking);
    // The filters belong to the report they were set on. Asked about stock from the debts page,
    // the stock report starts without them.
    const params = asked.key === key ? asked.params : new URLSearchParams();
    const sheets = report.sheets(askedOf(report, { state, lang, params }));
    // The screen gets the first two tables at most; the sheets hold them all.
    return {
      sources: report.sources,
      sheets,
      blocks: [{ type: 'headline', text: title[lang] }, ...sheets.slice(0, 2).map(table)],
    };
  };

interface Topic {
  readonly words: RegExp;
  readonly suggested: Words;
  readonly answer: (asking: Asking) => Answer | null;
  /** The report whose questions are about this. */
  readonly report?: string;
}

/**
 * Setting the report key lets a question without a subject of its own be answered from that
 * report's page, and hides the topic when the report is not there.
 */
const reportTopic = (key: string, words: RegExp, title: Words, suggested: Words): Topic => ({
  words,
  suggested,
  answer: fromReport(key, title),
  report: key,
});

/**
 * The first topic whose words match wins, so order decides between overlapping questions. "Sales
 * target" goes to targets because the broad words for sales come last. The patterns have no g
 * flag, so testing one leaves no position behind for the next question.
 */
const TOPICS: readonly Topic[] = [
  {
    words: /compare|each store|قارن|مقابل|كل مخزن/i,
    suggested: { ar: 'قارن بين بغداد وأربيل هذا الشهر', en: 'Compare Baghdad and Erbil this month' },
    answer: stores,
  },
  {
    words: /top|best|أعلى|أحسن/i,
    suggested: { ar: 'منو أعلى الصيدليات هذا الشهر؟', en: 'Which are the top pharmacies this month?' },
    answer: top,
    report: 'vendaro_top',
  },
  reportTopic(
    'stock',
    /stock|run out|مخزون|يخلص/i,
    { ar: 'المخزون اليوم', en: 'Stock today' },
    { ar: 'شنو المخزون اللي راح يخلص؟', en: 'Which stock will run out?' },
  ),
  reportTopic(
    'debts',
    /debt|owe|ديون|دين/i,
    { ar: 'الديون المفتوحة اليوم', en: 'Open debts today' },
    { ar: 'منو عليه ديون متأخرة؟', en: 'Who has overdue debts?' },
  ),
  reportTopic(
    'hr',
    /employee|staff|team|leave|موظف|فرق|إجاز/i,
    { ar: 'الموظفين اليوم', en: 'Employees today' },
    { ar: 'شكد موظف بكل فريق؟', en: 'How many employees are in each team?' },
  ),
  reportTopic(
    'targets',
    /target|هدف|أهداف/i,
    { ar: 'الأهداف', en: 'Targets' },
    { ar: 'وين وصلنا من الأهداف؟', en: 'How far are the targets?' },
  ),
  reportTopic(
    'field',
    /visit|زيار/i,
    { ar: 'العمل الميداني', en: 'Field work' },
    { ar: 'شلون الزيارات هذا الأسبوع؟', en: 'How are visits this week?' },
  ),
  reportTopic(
    'market',
    /market|سوق/i,
    { ar: 'السوق', en: 'The market' },
    { ar: 'شكد حصتنا من السوق؟', en: 'What is our share of the market?' },
  ),
  {
    words: /sale|sold|sell|مبيعات|بعنا|نبيع/i,
    suggested: { ar: 'شلون المبيعات هذا الشهر؟', en: 'How are sales this month?' },
    answer: sales,
    report: 'sales',
  },
];

/**
 * Matching and suggestions both go through this list, so a question that is suggested belongs to a
 * topic that can be chosen. A topic without a report, such as the comparison of stores, stays in.
 */
const known = (): readonly Topic[] =>
  TOPICS.filter(({ report, answer }) => answer !== null && (!report || isThere(report)));
/** Sales and the channel are answered from the ledger itself. */
const isThere = (report: string): boolean =>
  report === 'sales' || report === 'vendaro_top' || reportOf(report) !== undefined;

export const suggestions = (): readonly Words[] => known().map(({ suggested }) => suggested);

/** Questions that say nothing of their subject. */
const GOES_ON = /last month|table|chart|excel|slides|more|الشهر الماضي|جدول|رسم|سلايدات|أكثر/i;

/** By its own words; else it goes on with what the thread or the report was about. */
function topicOf(asking: Asking): Topic | undefined {
  // "As a table" after "How are sales this month?" names no topic itself, so the earlier questions
  // are tried, newest first, and sales is found. The report's own topic comes last, and is tried
  // even if the question has none of the words for going on.
  const { question, earlier } = asking;
  const { key } = reportIn(asking);
  const named = (text: string) => known().find(({ words }) => words.test(text));
  return (
    named(question) ??
    (GOES_ON.test(question) ? earlier.map(named).find((topic) => topic !== undefined) : undefined) ??
    known().find(({ report }) => key !== null && report === key)
  );
}

/** "As a table" and "as a chart" leave one kind of block. */
function wantedOf({ question }: Asking): (block: Json) => boolean {
  // If a question asks for both, the table wins. Headlines stay beside the chosen kind, while
  // tiles, notes and rankings are left out.
  const wanted = /table|جدول/i.test(question) ? 'table' : /chart|رسم/i.test(question) ? 'chart' : null;
  return ({ type }) => !wanted || type === wanted || type === 'headline';
}

/**
 * Lists the suggestions of the topics that are there now, in the language of the asking. It draws
 * on no records, so it has no sources.
 */
function unknown({ lang }: Asking): Answer {
  const list = suggestions()
    .map((words) => words[lang])
    .join(' ');
  const text = lang === 'ar' ? `أكدر أجاوب على هذه الأسئلة: ${list}` : `I can answer these questions: ${list}`;
  return { sources: [], sheets: [], blocks: [{ type: 'note', text }] };
}

export function answerTo(asking: Asking): Answer {
  // Two cases end in unknown: no topic was found, or the topic returned null because its report is
  // missing.
  const { blocks, sheets, sources } = topicOf(asking)?.answer(asking) ?? unknown(asking);
  const freshness = freshnessOf(asking.state, sources);
  const items = sources.map((source) => ({ source, freshness: freshness[source] }));
  // Only the blocks are filtered. The sheets keep their tables even if a chart was asked for, and
  // the sources are added after the filter so that they stay in the answer.
  return { sheets, sources, blocks: [...blocks.filter(wantedOf(asking)), { type: 'sources', items }] };
}
