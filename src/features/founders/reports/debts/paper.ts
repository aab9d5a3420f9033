/*
 * Builds the printed form of the debts report: tiles, then tables for the age of the debts, the
 * debts to chase and the customers who stopped. Tiles, notes and the stopped customers take their
 * wording from `debtsVM`, as the screen does. The tables of aging and chase read the report
 * itself, since the view model holds shares and shortened amounts instead of the figures.
 */
import { formatNumber } from '@/core/format/numbers';
import { sumOf } from '@/core/format/sumOf';
import { noteHtml, sectionHtml } from '@/ui/paper/reportPage';

import { storeCopy } from '../../copy/amounts';
import { millions, numText } from '../../copy/figures';
import { STORES } from '../../data/readers';
import { type PaperColumn, type PaperContext, type ReportPaper, table } from '../frame/paper';
import { type AgingBand, AGING_BANDS, type DebtsReport } from './parse';
import { debtsVM } from './view';

function agingTable({ aging }: DebtsReport, context: PaperContext): string {
  const { t, lang } = context;
  const inMillions = (iqd: number) => formatNumber(millions(iqd), lang);
  // A store without aging gets no column, and when neither has any, the label of the total goes
  // too.
  const stores = STORES.filter((store) => aging[store]);
  // A column is a heading, a reader for its cells and an optional foot. The foot under a store is
  // the sum of its bands.
  return table<AgingBand>(context, AGING_BANDS, [
    ['col_age', (band) => t(`founders.band_${band}`), stores.length > 0 ? t('founders.total') : undefined],
    ...stores.map((store): PaperColumn<AgingBand> => [
      storeCopy(store),
      (band) => inMillions(aging[store]?.[band] ?? 0),
      inMillions(sumOf(AGING_BANDS, (band) => aging[store]?.[band])),
    ]),
  ]);
}

export function debtsPaper(report: DebtsReport, context: PaperContext): ReportPaper {
  const { t, r, lang } = context;
  const { chase } = report;
  // The store given here affects `aging` alone, which the paper doesn't take from the view model.
  const { stores, old, stopped } = debtsVM(report, lang, '10');
  // The labels and the amounts of the totals are both mapped from this list, which keeps them in
  // step. A store with no debt to chase gets no total.
  const chased = STORES.filter((store) => chase.some((debt) => debt.store === store));
  // A debt without a known store is printed in the table but enters no store's total.
  const owedAt = (store: string) => sumOf(chase, (debt) => (debt.store === store ? debt.amount_iqd : 0));
  return {
    tiles: [
      ...stores.map(({ store, big, sub }) => ({ label: r(storeCopy(store)), value: r(big) || '—', note: r(sub) })),
      ...(old ? [{ label: t('founders.old_debts_label'), value: numText(report.old?.count, lang), note: r(old) }] : []),
    ],
    sections: [
      sectionHtml(`${t('founders.how_old')} · ${t('founders.iqd_millions')}`, agingTable(report, context)),
      sectionHtml(
        t('founders.chase_first'),
        table(context, chase, [
          [
            'col_customer',
            ({ customer }) => customer,
            chased.map((store) => t('founders.total_store', { store: r(storeCopy(store)) })),
          ],
          ['col_store', ({ store }) => (store ? r(storeCopy(store)) : '—')],
          [
            'col_amount',
            ({ amount_iqd: amount }) => formatNumber(amount, lang),
            chased.map((store) => formatNumber(owedAt(store), lang)),
          ],
          ['col_days', ({ days_overdue: days }) => numText(days, lang)],
          ['col_last_payment', ({ last_payment: day }) => day ?? '—'],
        ]) + noteHtml(r(old)),
      ),
      stopped
        ? sectionHtml(
            r(stopped.title),
            table(context, stopped.rows, [
              ['col_customer', ({ title }) => title],
              ['col_details', ({ sub }) => r(sub)],
            ]) + noteHtml(r(stopped.sub)),
          )
        : '',
    ],
  };
}
