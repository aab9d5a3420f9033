import { formatPercent } from '@/core/format/numbers';
import { columnsSvg } from '@/ui/paper/chartSvg';
import { sectionHtml } from '@/ui/paper/reportPage';

import { counted, whole } from '../../copy/amounts';
import { pctText } from '../../copy/figures';
import { type PaperContext, type ReportPaper, table } from '../frame/paper';
import type { TargetsReport } from './parse';
import { targetsVM } from './view';

export function targetsPaper(report: TargetsReport, context: PaperContext): ReportPaper {
  const { t, r, lang } = context;
  const { company, brands, reps } = targetsVM(report, lang);
  const all = report.company;
  const chart = columnsSvg(
    brands.map(({ name }) => name),
    report.brands.map(({ pct }) => whole(pct) ?? 0),
    (value) => formatPercent(value, 'en'),
  );
  const brandTable = table(context, brands, [
    ['col_brand', ({ name }) => name, all ? t('founders.company') : []],
    ['col_achieved', ({ pct }) => pct, all ? pctText(all.pct, lang) : []],
    ['col_pace', (_, at) => pctText(report.brands[at]?.pace_pct, lang), all ? pctText(all.pace_pct, lang) : []],
  ]);
  const repTable = table(context, reps.rows, [
    ['col_rep', ({ name }) => name, r(counted(lang, 'total_reps', reps.total ?? reps.rows.length))],
    ['col_area', (_, at) => report.reps.rows[at]?.area ?? '—'],
    ['col_brand', (_, at) => report.reps.rows[at]?.brand ?? '—'],
    ['col_achieved', ({ pill }) => pill],
  ]);
  return {
    tiles: [
      ...(company ? [{ label: t('founders.company'), value: company.pct, note: r(company.line) }] : []),
      ...(company?.sub ? [{ label: t('founders.col_gap'), value: r(company.sub) }] : []),
    ],
    sections: [sectionHtml(t('founders.by_brand'), chart + brandTable), sectionHtml(t('founders.reps'), repTable)],
  };
}
