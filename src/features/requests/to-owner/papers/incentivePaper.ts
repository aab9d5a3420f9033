import { isolate } from '@/core/format/bidi';
import { grouped } from '@/core/format/numbers';
import { bdi, esc } from '@/ui/paper/html';
import { signs } from '@/ui/paper/sheetStyle';
import { row, shell } from '@/ui/paper/shell';

import type { IncPaper } from '../data/incRecords';
import { pctLabel } from '../formats';
import { paidTotal } from '../model/incentive';
import { dinars, grid, type GridRow, ownerBox, PAPER_STYLE, sigBox } from './paperParts';

const AR_QUARTERS: readonly string[] = ['الأول', 'الثاني', 'الثالث', 'الرابع'];

const COLUMNS = [
  { title: 'ت', number: true },
  { title: 'الاسم' },
  { title: 'العنوان الوظيفي' },
  { title: 'أيام العمل', number: true },
  { title: 'الحافز (د.ع)', number: true },
];

/** The paper by which a team is paid. */
export function incentivePaperHtml(paper: IncPaper, stamp: string): string {
  const { brand, quarter: number, year, lines, ...request } = paper.request;
  const quarter = AR_QUARTERS[number - 1] ?? String(number);
  const total = paidTotal(paper.request);
  const goal = `${dinars(request.target)} · ${bdi(pctLabel(request.achievement_pct, 0))}`;
  const facts = [
    row('مبيعات الربع', dinars(request.sales)),
    row('الهدف · نسبة الإنجاز', goal),
    row(`إجمالي الحافز (${isolate(pctLabel(request.pct, 3))})`, dinars(total), 'big good'),
  ];
  const rows = lines.map<GridRow>((line, i) => ({
    cells: [
      String(i + 1),
      esc(line.name),
      esc(line.title),
      bdi(`${line.days_worked}/${line.days_in_quarter}`),
      bdi(grouped(line.amount)),
    ],
    look: line.amount === line.rule_amount ? undefined : 'changed',
  }));
  const sum: GridRow = { cells: ['', 'المجموع', '', '', bdi(grouped(total))], look: 'total' };
  const asked = { role: 'طلب المدير القطري', name: request.by, time: request.at };
  const body = [
    `<p>تمت الموافقة على صرف الحوافز الخاصة بفريق ${bdi(brand)} تقديراً لأدائهم خلال الربع ${esc(quarter)} من عام ${bdi(year)}.</p>`,
    `<table class="box">${facts.join('')}</table>`,
    grid(COLUMNS, [...rows, sum]),
    signs(sigBox({ ...asked, signature: paper.requester_signature }), ownerBox(paper)),
  ].join('');
  return shell(`موافقة حافز فريق · الربع ${quarter} ${year}`, paper.number, body, stamp, PAPER_STYLE);
}
