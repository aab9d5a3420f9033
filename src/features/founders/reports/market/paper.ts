/*
 * Turns a parsed market report into the tiles and HTML sections of its paper form. The table and
 * the tiles read the parsed rows directly, while the note on links and the wording of the movers
 * come from the same view model as the screen, so both say the same thing about them.
 */
import { formatNumber } from '@/core/format/numbers';
import { esc } from '@/ui/paper/html';
import { noteHtml, sectionHtml } from '@/ui/paper/reportPage';

import { counted } from '../../copy/amounts';
import { msg } from '../../copy/copy';
import { pctText } from '../../copy/figures';
import { type PaperContext, type ReportPaper, table } from '../frame/paper';
import type { MarketReport } from './parse';
import { marketVM } from './view';

export function marketPaper(report: MarketReport, context: PaperContext): ReportPaper {
  const { t, r, lang } = context;
  const { linkNote, movers } = marketVM(report, lang);
  const { rows } = report;
  const classes = formatNumber(rows.length, lang);
  // The first linked class in the order of the report, not the one with the largest share. When no
  // class is linked its tile is left out and the count of classes stands alone.
  const ours = rows.find((row) => row.our_share_pct !== null);
  // Null becomes a dash, while a real 0 is still printed as a number.
  const number = (value: number | null) => (value === null ? '—' : formatNumber(value, lang));
  const classTable = table(context, rows, [
    ['col_class', (row) => row.class_name, r(counted(lang, 'total_classes', rows.length))],
    ['col_our_brand', (row) => row.our_brand ?? '—'],
    ['col_us', (row) => pctText(row.our_share_pct, lang)],
    ['col_rank', (row) => number(row.our_rank)],
    ['col_leader', ({ leader }) => (leader ? `${leader.name} ${pctText(leader.share_pct, lang)}` : '—')],
    ['col_others', (row) => pctText(row.others_pct, lang)],
  ]);
  // The names come from the report, so they are escaped before they are put into the markup. Empty
  // parts are filtered out first, so that no separator is left hanging.
  const items = movers.map(({ title, sub }) => `<li>${esc([r(title), r(sub)].filter(Boolean).join(' · '))}</li>`);
  return {
    tiles: [
      ...(ours
        ? [
            {
              label: ours.class_name,
              value: pctText(ours.our_share_pct, lang),
              note: ours.our_rank === null ? null : r(msg('rank_n', { rank: number(ours.our_rank) })),
            },
          ]
        : []),
      { label: t('founders.col_classes'), value: classes },
    ],
    sections: [
      sectionHtml(t('founders.report_market'), classTable + noteHtml(r(linkNote))),
      sectionHtml(t('founders.who_is_moving'), items.length > 0 ? `<ul>${items.join('')}</ul>` : ''),
    ],
  };
}
