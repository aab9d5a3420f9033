import { formatDateTime } from '@/core/format/dates';
import { baghdadDay } from '@/core/format/days';
import type { PdfFont } from '@/ui/paper/fontFace';
import { pageHtml, type ReportTile, tableHtml } from '@/ui/paper/reportPage';

import { type FoundersCopy, type FoundersWord, msg } from '../../copy/copy';
import { periodCopy } from '../../copy/period';
import type { BoardCopy } from '../../copy/useBoardCopy';
import type { ReportEnvelope } from '../../report-wire/envelope';
import { reportTitle } from '../../report-wire/reportCopy';
import { alwaysCopy, type ReportKey } from '../../report-wire/reportKeys';
import type { ReportKind } from './ReportKind';

/** In which language a paper speaks, and when it is made. */
export interface PaperContext extends BoardCopy {
  readonly now: number;
}

export interface ReportPaper {
  /** In place of the report's name. */
  readonly title?: string;
  readonly tiles: readonly ReportTile[];
  /** HTML of `sectionHtml`, `table`, `lineSvg` and `noteHtml`: other texts in it pass through `esc`. */
  readonly sections: readonly string[];
}

type Cell = string | null | undefined;

/** A column's head, what its cells show, and its part of the totals: one text, or one for each line of totals. */
export type PaperColumn<Row> = readonly [
  head: FoundersWord | FoundersCopy,
  cell: (row: Row, at: number) => Cell,
  total?: string | readonly string[],
];

/** A table of a paper; nothing without rows. Columns that are `false` are left out. */
export function table<Row>(
  { r }: Pick<BoardCopy, 'r'>,
  rows: readonly Row[],
  columns: readonly (PaperColumn<Row> | false)[],
): string {
  const shown = columns.filter((column) => column !== false);
  const totals = shown.map(([, , total]) => (typeof total === 'string' ? [total] : (total ?? [])));
  const lines = Math.max(0, ...totals.map(({ length }) => length));
  return tableHtml({
    head: shown.map(([head]) => r(typeof head === 'string' ? msg(head) : head)),
    rows: rows.map((row, at) => shown.map(([, cell]) => cell(row, at) ?? '')),
    totals: Array.from({ length: lines }, (_, line) => totals.map((own) => own[line] ?? '')),
  });
}

export function reportPdfHtml<Report extends ReportEnvelope>(
  kind: ReportKind<Report>,
  report: Report,
  context: PaperContext,
  fonts: readonly PdfFont[],
): string {
  const { t, r, lang, now } = context;
  const { title, tiles, sections } = kind.paper(report, context);
  const madeAt = t('founders.made_at', { when: formatDateTime(now, lang) });
  return pageHtml({
    lang,
    fonts,
    brand: t('founders.pdf_brand'),
    title: title ?? r(reportTitle(kind.key)),
    period: r(periodCopy(report.period, lang)) || r(alwaysCopy(kind.key, null, lang)),
    madeAt,
    tiles,
    sections,
    footer: madeAt,
  });
}

export const pdfFileName = (key: ReportKey, now: number): string => `Tarvo-${key}-${baghdadDay(now)}.pdf`;
