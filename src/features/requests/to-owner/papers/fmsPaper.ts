import { monthNameAr } from '@/core/format/dates';
import { dmy } from '@/core/format/days';
import { grouped } from '@/core/format/numbers';
import { bdi, esc } from '@/ui/paper/html';
import { signs } from '@/ui/paper/sheetStyle';
import { row, shell } from '@/ui/paper/shell';

import type { FmsLine, FmsPaper } from '../data/fmsRecords';
import { expText, monthParts } from '../formats';
import { grid, type GridRow, ownerBox, PAPER_STYLE, paragraph, said } from './paperParts';

const COLUMNS = [
  { title: 'ت', number: true },
  { title: 'المادة' },
  { title: 'الوجبة', number: true },
  { title: 'الانتهاء', number: true },
  { title: 'المطلوب', number: true },
  { title: 'الموافق عليه', number: true },
];

/** The warehouse signs for what it hands out. */
const RECEIPT =
  '<div class="sign"><div class="role">الاستلام</div><div class="who">الموارد البشرية / المخزن</div>' +
  '<div class="said caption">الاسم والتوقيع والتاريخ</div></div>';

export function arMonth(month: string): string {
  const parts = monthParts(month);
  return parts ? `${monthNameAr(parts.month)} ${parts.year}` : '';
}

/** A row for each batch that is handed out, or one that shows that nothing is. */
function rowsOf({ name, asked, approved, batches }: FmsLine): GridRow[] {
  const given = approved ?? 0;
  if (given <= 0 || !batches?.length)
    return [{ cells: [bdi(name), '—', '—', bdi(asked), bdi(given)], look: 'changed' }];
  return batches.map((batch, at) => ({
    cells: [
      bdi(name),
      bdi(batch.batch_no),
      bdi(expText(batch.exp_date)),
      at === 0 ? bdi(asked) : '',
      `<b>${bdi(batch.qty)}</b>`,
    ],
  }));
}

const total = (numbers: readonly (number | null)[]): string =>
  bdi(grouped(numbers.reduce<number>((sum, each) => sum + (each ?? 0), 0)));

/** The paper with which the approved samples leave the warehouse. */
export function fmsPaperHtml(paper: FmsPaper, stamp: string): string {
  const { by, brand, month, at, lines, note } = paper.request;
  const facts = [
    row('المدير القطري', esc(by)),
    row('العلامة', bdi(brand)),
    row('الشهر', esc(arMonth(month)), 'big'),
    row('تاريخ الطلب', bdi(dmy(at))),
  ];
  const rows = lines.flatMap(rowsOf).map(({ cells, look }, i) => ({ cells: [String(i + 1), ...cells], look }));
  const asked = total(lines.map((line) => line.asked));
  const approved = total(lines.map((line) => line.approved));
  const sum: GridRow = { cells: ['', 'المجموع', '', '', asked, approved], look: 'total' };
  const body = [
    `<table class="box">${facts.join('')}</table>`,
    grid(COLUMNS, [...rows, sum]),
    paragraph(said('ملاحظة المدير القطري:', note)),
    signs(ownerBox(paper), RECEIPT),
  ].join('');
  return shell('موافقة نماذج طبية مجانية', paper.number, body, stamp, PAPER_STYLE);
}
