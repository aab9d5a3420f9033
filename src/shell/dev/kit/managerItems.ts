/*
 * Puts together one long sample list of read items from fixed figures, in the language that `say`
 * chooses. managerItems writes the simple items itself and calls a helper for each longer group;
 * some helpers return a section, others a plain list, and `items` takes both beside single items.
 * The helpers are constants declared further down, so managerItems can run only once the whole
 * module has been evaluated. Many figures recur between the groups, such as 184.6 in sales, 412
 * orders and 54% of the month, so changing one means looking for the others.
 */
import { isolateNumber } from '@/core/format/bidi';
import { items, section } from '@/ui/read/cells/items';
import type { ReadItem } from '@/ui/read/cells/readItem';

import type { Say } from './useSay';

/** A country manager's month, with every kind of item that a read screen knows. */
export const managerItems = (say: Say): ReadItem[] =>
  items(
    {
      type: 'chips',
      key: 'chips',
      name: 'period',
      chips: [
        { value: '2026-04', label: say('إبريل', 'April'), selected: true },
        { value: '2026-03', label: say('مارس', 'March'), selected: false },
        { value: '2026-02', label: say('فبراير', 'February'), selected: false },
        { value: 'quarter', label: say('هذا الفصل', 'This quarter'), selected: false },
      ],
    },
    {
      type: 'card',
      key: 'card',
      card: {
        meta: say('مبيعات إبريل', 'April sales'),
        figure: '184.6',
        unit: say('مليون د.ع من 271', 'M IQD of 271'),
        pct: '68%',
        fill: 68,
        marker: 54,
        legend: [
          say('مضى 54% من الشهر', '54% of the month has passed'),
          say('تحتاج 6.2 مليون د.ع في اليوم', '6.2 M IQD a day to go'),
        ],
      },
    },
    {
      type: 'kpis',
      key: 'kpis3',
      cols: 3,
      tiles: [
        { key: 'a', figure: '412', label: say('طلبية', 'orders'), delta: { text: isolateNumber('+8%'), tone: 'up' } },
        { key: 'b', figure: '96', label: say('صيدلية', 'pharmacies'), delta: { text: '0%', tone: 'neutral' } },
        {
          key: 'c',
          figure: '3.1%',
          label: say('مرتجعات', 'returns'),
          delta: { text: isolateNumber('+0.4'), tone: 'down' },
        },
      ],
    },
    {
      type: 'bars',
      key: 'bars',
      a11y: say('مبيعات آخر 6 أشهر بالمليون دينار', 'Sales of the last 6 months in million dinars'),
      bars: [
        { key: '11', label: say('نوفمبر', 'Nov'), value: 203.4, text: '203.4', target: 230 },
        { key: '12', label: say('ديسمبر', 'Dec'), value: 261, text: '261', target: 240 },
        { key: '1', label: say('يناير', 'Jan'), value: 174.8, text: '174.8', target: 240 },
        { key: '2', label: say('فبراير', 'Feb'), value: 219.2, text: '219.2', target: 250 },
        { key: '3', label: say('مارس', 'Mar'), value: 246.9, text: '246.9', target: 260 },
        { key: '4', label: say('إبريل', 'Apr'), value: 184.6, text: '184.6', target: 271 },
      ],
      targetLine: say('هدف الشهر', 'The month’s target'),
      note: say('بالمليون دينار، بعد المرتجعات', 'In million dinars, after returns'),
    },
    {
      type: 'kpis',
      key: 'kpis2',
      cols: 2,
      tiles: [
        {
          key: 'a',
          figure: '1,284',
          unit: say('قطعة', 'pcs'),
          label: say('مباع اليوم في كل المحافظات', 'sold today in all provinces'),
        },
        {
          key: 'b',
          figure: '18',
          unit: say('من 18', 'of 18'),
          label: say('محافظة فيها مبيعات', 'provinces with sales'),
        },
        { key: 'c', figure: '46', label: say('طلبية متأخرة', 'late orders') },
      ],
    },
    ranking(say),
    products(say),
    {
      type: 'meter',
      key: 'meter1',
      meter: {
        label: say('ميزانية العينات', 'Samples budget'),
        figure: '12.4',
        unit: say('مليون د.ع من 20', 'M IQD of 20'),
        pct: '62%',
        fill: 62,
        tone: 'amber',
        marker: 54,
        pacePill: true,
        lines: [{ text: say('يكفي حتى 24 إبريل', 'Lasts until 24 April'), tone: null }],
        a11y: null,
      },
    },
    {
      type: 'meter',
      key: 'meter2',
      meter: {
        label: say('هدايا الأطباء', 'Gifts for doctors'),
        figure: '21.8',
        unit: say('مليون د.ع من 20', 'M IQD of 20'),
        pct: '109%',
        fill: 109,
        tone: 'red',
        lines: [{ text: say('تجاوزت الميزانية بـ 1.8 مليون د.ع', '1.8 M IQD over the budget'), tone: 'red' }],
        a11y: null,
      },
    },
    quarters(say),
    comparisons(say),
    links(say),
    table(say),
    notes(say),
  );

/**
 * The four rows cover different shapes of a 'rank' row. The first two are ordinary: a rank, a
 * value with its unit, a small bar and a target to open. The third has rank null and is faded,
 * with fadedA11y putting into words what the fading shows. The fourth has no value at all; it
 * carries batch lines, where `expiry` stands on both and `hold` on one, and a pill instead of a
 * figure. The object after the rows gives the section its own link to the full list.
 */
const ranking = (say: Say) =>
  section(
    'reps',
    say('المندوبون', 'Representatives'),
    'rank',
    [
      {
        key: '1',
        rank: 1,
        title: say('سارة حسن', 'Sara Hassan'),
        meta: say('الكرخ، 42 صيدلية', 'Karkh, 42 pharmacies'),
        value: '38.2',
        unit: say('مليون د.ع', 'M IQD'),
        mini: 92,
        subPill: { text: say('متقدمة', 'Ahead'), tone: 'green' },
        target: '/sales/reps/1003',
      },
      {
        key: '2',
        rank: 2,
        title: say('علي فاضل عبد الحسين الموسوي', 'Ali Fadhil Abdul-Hussein Al-Mousawi'),
        meta: say('الرصافة ومدينة الصدر وحي أور، 57 صيدلية', 'Rusafa, Sadr City and Ur, 57 pharmacies'),
        value: '21.7',
        unit: say('مليون د.ع', 'M IQD'),
        valueTone: 'red',
        mini: 51,
        target: '/sales/reps/1007',
      },
      {
        key: '3',
        rank: null,
        title: say('بلا مندوب', 'Without a representative'),
        meta: null,
        value: '4.1',
        unit: say('مليون د.ع', 'M IQD'),
        mini: 0,
        target: null,
        faded: true,
        fadedA11y: say('خارج الترتيب', 'Not ranked'),
      },
      {
        key: '4',
        rank: null,
        title: say('أموكسيسيلين 500 ملغ', 'Amoxicillin 500 mg'),
        meta: say('مخزن بغداد', 'Baghdad store'),
        lines: [
          {
            key: 'a',
            text: say('وجبة A2214، 320 قطعة', 'Batch A2214, 320 pcs'),
            expiry: { text: say('انتهت 3/2026', 'Expired 3/2026'), tone: 'red' },
            hold: { text: say('موقوفة', 'On hold'), tone: 'stone' },
          },
          {
            key: 'b',
            text: say('وجبة A2290، 1,150 قطعة', 'Batch A2290, 1,150 pcs'),
            expiry: { text: say('تنتهي 8/2026', 'Expires 8/2026'), tone: 'amber' },
          },
        ],
        value: null,
        unit: null,
        pill: { text: say('حرج', 'Critical'), tone: 'red' },
        target: '/sales/products/44',
      },
    ],
    { label: say('عرض الكل', 'See all'), target: '/sales/reps' },
  );

/**
 * One row for each tone, and the tone follows from fill against pace. Pace is 54 in all three, the
 * share of the month that has passed: 104 is past the target and 'done', 61 is ahead of the pace
 * and 'on', 27 is below it and 'behind'. Where a target quantity is given, the percentage is
 * worked out from it: 8,420 of 8,100 is 104%, and 1,960 of 3,200 is 61%. So fill may exceed 100.
 * The last row has neither a meta line nor a target to open.
 */
const products = (say: Say) =>
  section('skus', say('المنتجات', 'Products'), 'sku', [
    {
      key: '1',
      title: say('باراسيتامول 500 ملغ، 20 قرصاً', 'Paracetamol 500 mg, 20 tablets'),
      quantity: '8,420',
      pct: '104%',
      meta: say('الهدف 8,100 قطعة', 'Target 8,100 pcs'),
      fill: 104,
      tone: 'done',
      pace: 54,
      target: '/sales/products/12',
    },
    {
      key: '2',
      title: say('فيتامين د3 5000 وحدة', 'Vitamin D3 5,000 IU'),
      quantity: '1,960',
      pct: '61%',
      meta: say('الهدف 3,200 قطعة', 'Target 3,200 pcs'),
      outside: say('منها 240 خارج المنطقة', '240 of them outside the area'),
      fill: 61,
      tone: 'on',
      pace: 54,
      target: '/sales/products/19',
    },
    {
      key: '3',
      title: say('شراب السعال للأطفال 120 مل', 'Cough syrup for children 120 ml'),
      quantity: '410',
      pct: '27%',
      meta: null,
      fill: 27,
      tone: 'behind',
      pace: 54,
      pill: { text: say('متأخر', 'Behind'), tone: 'amber' },
      target: null,
    },
  ]);

/**
 * A quarter with targets and one without. In the first, 184.6 of 810 gives 22.8, written as 23%
 * and used as the fill, while the marker of 18 repeats the share expected by now; 54% of one month
 * out of three is the same 18%. In the second, pct, fill and marker are all null and the lines are
 * empty, so the note alone explains the card. Null is not the same as 0 here: 0 would claim that a
 * target exists and nothing has been sold towards it.
 */
const quarters = (say: Say): ReadItem[] => [
  {
    type: 'quarter',
    key: 'q1',
    card: {
      title: say('الفصل الثاني', 'Second quarter'),
      meta: say('إبريل – يونيو', 'April – June'),
      pct: '23%',
      lines: [say('184.6 من 810 مليون د.ع', '184.6 of 810 M IQD'), say('المتوقع الآن 18%', '18% expected by now')],
      fill: 23,
      marker: 18,
      note: null,
    },
  },
  {
    type: 'quarter',
    key: 'q2',
    card: {
      title: say('الفصل الثالث', 'Third quarter'),
      meta: say('يوليو – سبتمبر', 'July – September'),
      pct: null,
      lines: [],
      fill: null,
      marker: null,
      note: say('لم تُحدَّد أهداف هذا الفصل بعد', 'No targets are set for this quarter yet'),
    },
  },
];

/**
 * Each pair of bars shares one scale. For sales April is the longer one at 100, and March gets
 * 164.8 / 184.6 = 89; the change of +12% is the same pair seen from March. April's returns are
 * drawn against sales instead: 5.7 / 184.6 gives 3. In the split, 400 delivered and 12 cancelled
 * make up the 412 orders, hence 97 and 3, which together fill the bar. The two 'compare' items
 * form one run, and `first` and `last` mark its ends, so an item added between them needs both set
 * to false. One delta there is a count and not a percentage: 7 − 10 = −3.
 */
const comparisons = (say: Say): ReadItem[] => [
  {
    type: 'sameDays',
    key: 'same',
    card: {
      title: say('الأيام نفسها', 'Same days'),
      meta: say('1 – 16 من الشهر', '1st to 16th'),
      rows: [
        {
          key: 'sales',
          label: say('المبيعات', 'Sales'),
          delta: { text: isolateNumber('+12%'), tone: 'up' },
          now: { label: say('إبريل', 'April'), value: '184.6', fill: 100 },
          prev: { label: say('مارس', 'March'), value: '164.8', fill: 89 },
        },
        {
          key: 'orders',
          label: say('الطلبيات', 'Orders'),
          delta: { text: say('بلا تغيير', 'No change'), tone: 'flat' },
          now: { label: say('إبريل', 'April'), value: '412', fill: 100 },
          prev: { label: say('مارس', 'March'), value: '412', fill: 100 },
        },
        {
          key: 'returns',
          label: say('المرتجعات', 'Returns'),
          delta: { text: isolateNumber('+6%'), tone: 'down' },
          now: { label: say('إبريل', 'April'), value: '5.7', fill: 3 },
          prev: { label: say('مارس', 'March'), value: '0', fill: 0 },
        },
      ],
    },
  },
  {
    type: 'split',
    key: 'split',
    card: {
      title: say('ما صار بالطلبيات', 'What became of the orders'),
      chip: { text: '97%', tone: 'green' },
      delivered: 97,
      cancelled: 3,
      legend: [say('سُلّمت 400', '400 delivered'), say('أُلغيت 12', '12 cancelled')],
    },
  },
  {
    type: 'compare',
    key: 'c1',
    title: say('متوسط الطلبية', 'Average order'),
    figure: '448',
    unit: say('ألف د.ع', 'K IQD'),
    delta: { text: isolateNumber('+4%'), tone: 'up' },
    meta: say('مارس: 431 ألف د.ع', 'March: 431 K IQD'),
    first: true,
    last: false,
  },
  {
    type: 'compare',
    key: 'c2',
    title: say('صيدليات جديدة', 'New pharmacies'),
    figure: '7',
    unit: null,
    delta: { text: isolateNumber('−3'), tone: 'down' },
    meta: say('مارس: 10', 'March: 10'),
    first: false,
    last: true,
  },
];

/**
 * Three rows that differ in what they carry. The second has an additional line in meta2. The third
 * has target null, so it names no page to open, and its meta line tells when that will change. The
 * 46 in the first row is the same count as the late orders tile in managerItems. Row keys such as
 * '1' also occur in the other sections, so they are unique only within their own one, whereas the
 * keys of the items themselves differ throughout the list.
 */
const links = (say: Say) =>
  section('nav', say('التفاصيل', 'Details'), 'nav', [
    {
      key: '1',
      icon: 'clock',
      tone: 'red',
      title: say('طلبيات متأخرة', 'Late orders'),
      meta: say('46 طلبية، أقدمها قبل 9 أيام', '46 orders, the oldest 9 days ago'),
      target: '/sales/late',
    },
    {
      key: '2',
      icon: 'box',
      tone: 'blue',
      title: say('المخازن', 'Depots'),
      meta: say('بغداد، أربيل، البصرة', 'Baghdad, Erbil, Basra'),
      meta2: say('آخر تحديث قبل ساعة', 'Updated an hour ago'),
      target: '/sales/depots',
    },
    {
      key: '3',
      icon: 'lock',
      tone: 'stone',
      title: say('تقرير المالك', 'Owner’s report'),
      meta: say('يُفتح بعد إغلاق الشهر', 'Opens once the month is closed'),
      target: null,
    },
  ]);

/**
 * The heading is a row like the others, marked by `head`, so its words sit in the same fields as
 * the figures beneath them: rank, title, value and chip. Signed changes go through isolateNumber
 * because in right-to-left text a leading plus or minus counts as neutral and can move to the
 * other end of its number. The dash in the last row has no digits to be parted from and goes in as
 * it is. A null tone leaves a chip without a colour of its own, as in the heading and the last
 * row.
 */
const table = (say: Say) =>
  section('table', say('المحافظات', 'Provinces'), 'trow', [
    {
      key: 'head',
      head: true,
      rank: '#',
      title: say('المحافظة', 'Province'),
      value: say('مليون', 'M IQD'),
      chip: { text: say('التغير', 'Change'), tone: null },
      target: null,
    },
    {
      key: '1',
      rank: '1',
      title: say('بغداد', 'Baghdad'),
      value: '91.3',
      chip: { text: isolateNumber('+14%'), tone: 'green' },
      target: '/a',
    },
    {
      key: '2',
      rank: '2',
      title: say('النجف الأشرف', 'Najaf'),
      value: '22.8',
      chip: { text: isolateNumber('−6%'), tone: 'red' },
      target: '/a',
    },
    {
      key: '3',
      rank: '3',
      title: say('ذي قار', 'Dhi Qar'),
      value: '9.4',
      chip: { text: '—', tone: null },
      target: null,
    },
  ]);

/**
 * Mostly single lines of text that stand between or after the larger items. The two rules explain
 * different marks: 'pace' is where the month should be today, 'line' is the target of the whole
 * month. The text of the 'scope' note holds line breaks and so makes three lines from one string;
 * both languages need the same breaks. Items that can be pressed carry an `id` in place of a path:
 * the two ghosts directly, the centre item within its action. A gap has nothing but its type and
 * key.
 */
const notes = (say: Say): ReadItem[] => [
  {
    type: 'rule',
    key: 'r1',
    text: say('الخط يبيّن أين يجب أن تكون اليوم', 'The line shows where you should be today'),
    mark: 'pace',
  },
  { type: 'rule', key: 'r2', text: say('الخط هو هدف الشهر', 'The line is the month’s target'), mark: 'line' },
  { type: 'note', key: 'n1', icon: 'users', text: say('الأرقام لفريقك فقط', 'The figures are your team’s only') },
  {
    type: 'note',
    key: 'n2',
    icon: 'lock',
    text: say('الأسعار مخفية', 'Prices are hidden'),
    sub: say('يراها مدير الفرع والمالك', 'The branch manager and the owner see them'),
  },
  {
    type: 'note',
    key: 'n3',
    icon: 'scope',
    text: say('بغداد\nكل الماركات\nالطلبيات المسلّمة', 'Baghdad\nAll brands\nDelivered orders'),
  },
  {
    type: 'alert',
    key: 'a1',
    text: say('لم تصل مبيعات أربيل منذ يومين', 'No sales have come in from Erbil for two days'),
  },
  { type: 'meta', key: 'm1', text: say('آخر فاتورة اليوم 14:20', 'Latest invoice today 14:20') },
  {
    type: 'ghost',
    key: 'g1',
    label: say('إضافة فاتورة خارجية', 'Add an outside invoice'),
    icon: 'plus',
    id: 'osi_add',
  },
  { type: 'ghost', key: 'g2', label: say('نسخ أهداف مارس', 'Copy the targets of March'), icon: 'sync', id: 'copy' },
  { type: 'gap', key: 'gap' },
  {
    type: 'centre',
    key: 'ce',
    icon: 'alert',
    title: say('لا توجد مبيعات بهذه التصفية', 'No sales with these filters'),
    body: say('جرّب فترة أطول أو أزل التصفية', 'Try a longer period, or clear the filters'),
    action: { label: say('إزالة التصفية', 'Clear the filters'), id: 'clear_filters' },
  },
];
