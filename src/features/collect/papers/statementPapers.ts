import { joined } from '@/core/format/joined';
import { TARVO_LOGO_PNG } from '@/ui/paper/logoPng';
import { sharePaperPdf } from '@/ui/paper/paperOutput';
import { type BuildWorkbook, shareWorkbook } from '@/ui/paper/shareWorkbook';

import { bandRow, cellsRow, type Fact, ledgerPage, money2 } from './ledgerPage';
import type { StatementGroup, StatementLine, StatementModel, StatementTotals } from './statementModel';

const STATEMENT_HEADERS = [
  'نوع السند',
  'السنة',
  'رقم السند',
  'تاريخ السند',
  'تاريخ الإستحقاق',
  'قيمة السند',
  'المسدد',
  'المتبقي',
  'أيام التأخير',
];
const PAPER_WIDTHS = [12, 8, 11, 11, 13, 13, 10, 13, 9];
const SHEET_WIDTHS = [14, 8, 12, 13, 15, 16, 15, 16, 12];
const [HEAD_FILL, GROUP_FILL, ACCENT, MONEY] = ['FFD9D9D9', 'FFF2F2F2', 'FFB8040F', '#,##0.00'];
const [GROUP_TOTAL, GRAND_TOTAL] = ['مجموع المندوب', 'المجموع الكلي'];

const wordsOf = ({ type, year, no, date, due }: StatementLine) => [type, year, no, date, due];
const sumsOf = ({ amount, paid, remaining }: StatementTotals) => [amount, paid, remaining];
const groupTitle = ({ salesmanNo, salesman, salesmanPhone }: StatementGroup) =>
  `المندوب: ${joined(salesmanNo, salesman, salesmanPhone) ?? ''}`;

function factsOf({ custAcc, customer, salesmanFrom, salesmanTo, until, balances, period }: StatementModel): Fact[] {
  const facts: Fact[] = [
    ['العميل', customer],
    ['رقم العميل', custAcc],
    ['من مندوب', salesmanFrom],
    ['إلى مندوب', salesmanTo],
    ['لغاية', until],
    ...balances,
  ];
  return period ? [...facts, ['من تاريخ', period.from], ['إلى تاريخ', period.to]] : facts;
}

const statementFileName = ({ custAcc }: StatementModel, day: string): string => `statement-${custAcc}-${day}`;

export function statementPdfHtml(model: StatementModel): string {
  const sumRow = (label: string, total: StatementTotals) =>
    bandRow('sum', label, 5, [...sumsOf(total).map(money2), '']);
  const rows = model.groups.flatMap((group) => [
    bandRow('group', groupTitle(group), STATEMENT_HEADERS.length),
    ...group.lines.map((line) => cellsRow([...wordsOf(line), ...sumsOf(line).map(money2), line.late])),
    sumRow(GROUP_TOTAL, group.total),
  ]);
  return ledgerPage(model, factsOf(model), STATEMENT_HEADERS, PAPER_WIDTHS, [
    ...rows,
    sumRow(GRAND_TOTAL, model.total),
  ]);
}

export const shareStatementPdf = (model: StatementModel, day: string) =>
  sharePaperPdf(statementPdfHtml(model), `${statementFileName(model, day)}.pdf`);

const buildStatementWorkbook =
  (model: StatementModel): BuildWorkbook =>
  (addSheet) => {
    const sheet = addSheet('كشف الحساب');
    sheet.columns = SHEET_WIDTHS.map((width, at) => ({ width, style: at >= 5 && at <= 7 ? { numFmt: MONEY } : {} }));
    function addBold(cells: readonly (string | number)[], argb?: string) {
      const row = sheet.addRow([...cells]);
      row.font = { bold: true };
      if (argb)
        for (const at of SHEET_WIDTHS.keys())
          row.getCell(at + 1).fill = { type: 'pattern', pattern: 'solid', fgColor: { argb } };
      return row;
    }
    const sumCells = (label: string, total: StatementTotals) => [label, '', '', '', '', ...sumsOf(total)];
    addBold([model.company]);
    addBold([model.title]).font = { bold: true, size: 14, color: { argb: ACCENT } };
    for (const fact of factsOf(model)) sheet.addRow([...fact]);
    sheet.addRow(['تاريخ الطباعة', model.printDate, model.printTime]);
    sheet.addRow(['المستخدم', model.user]);
    sheet.addImage(sheet.workbook.addImage({ base64: TARVO_LOGO_PNG, extension: 'png' }), {
      tl: { col: 7, row: 0 },
      ext: { width: 120, height: 65 },
    });
    sheet.views = [{ rightToLeft: true, state: 'frozen', ySplit: addBold(STATEMENT_HEADERS, HEAD_FILL).number }];
    for (const group of model.groups) {
      addBold([groupTitle(group)], GROUP_FILL);
      for (const line of group.lines) sheet.addRow([...wordsOf(line), ...sumsOf(line), line.late]);
      addBold(sumCells(GROUP_TOTAL, group.total));
    }
    addBold(sumCells(GRAND_TOTAL, model.total), HEAD_FILL);
  };

/** A workbook that no share sheet took has reached nobody. */
export const workbookOutcome = (sharing: Promise<'shared' | 'unavailable'>): Promise<'shared' | 'failed'> =>
  sharing.then(
    (end) => (end === 'shared' ? end : 'failed'),
    () => 'failed',
  );

export const shareStatementXlsx = (model: StatementModel, day: string) =>
  workbookOutcome(shareWorkbook(statementFileName(model, day), buildStatementWorkbook(model)));
