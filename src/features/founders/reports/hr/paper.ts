/*
 * Lays out the HR report for print: three tiles, the waiting requests, the teams and a closing
 * note. Cells come from the same view as the screen, so both show the same texts.
 */
import { formatNumber } from '@/core/format/numbers';
import { sumOf } from '@/core/format/sumOf';
import { noteHtml, sectionHtml } from '@/ui/paper/reportPage';

import { type PaperContext, type ReportPaper, table } from '../frame/paper';
import type { HrReport } from './parse';
import { hrVM } from './view';

export function hrPaper(report: HrReport, context: PaperContext): ReportPaper {
  const { t, r, lang } = context;
  const { tiles, waiting, teams } = hrVM(report, lang);
  // Totals are summed from the report's raw numbers, because the view holds only formatted text. A
  // team with an unknown number of people adds 0, so teams of 4 and null total 4. Visit scores get
  // no total.
  const total = (sum: number) => formatNumber(sum, lang);
  return {
    tiles: [
      { label: t('founders.staff_label'), value: tiles.staff },
      { label: t('founders.working'), value: tiles.working },
      { label: t('founders.on_leave'), value: tiles.onLeave },
    ],
    sections: [
      sectionHtml(
        t('founders.waiting_decision'),
        table(context, waiting, [
          ['col_request', ({ title }) => r(title), t('founders.total')],
          ['col_count', ({ count }) => count, total(sumOf(report.waiting, ({ count }) => count))],
          ['col_details', ({ sub }) => r(sub)],
        ]),
      ),
      sectionHtml(
        t('founders.teams'),
        table(context, teams, [
          ['col_team', ({ team }) => team, t('founders.total')],
          ['col_people', ({ people }) => people, total(sumOf(report.teams, ({ people }) => people ?? 0))],
          ['col_visit_score', ({ score }) => score ?? '—'],
        ]),
      ),
      noteHtml(t('founders.no_salaries')),
    ],
  };
}
