/*
 * Shows what one client has returned: totals on top, then a table by item, then the single
 * returns, newest or oldest first as the data delivers them. The same loaded history feeds an
 * Excel workbook with two sheets, one by item and one with all returns. The workbook is built when
 * the button is pressed and is not shortened by the limits that apply to the cards on screen.
 */
import { useState } from 'react';

import { isolate } from '@/core/format/bidi';
import { cut } from '@/core/format/cut';
import { baghdadDay, dmy } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';
import { Pill } from '@/ui/looks/collect/Pill';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { generateAndShareXlsx } from '@/ui/paper/xlsx';

import { type ReturnsHistory, useReturnsHistory } from '../data/requestReads';
import { HIST_TONE } from '../data/returns';
import { Err, Meta, Title } from '../kit/captions';
import { Page } from '../kit/Page';
import { toneIn, useCollect } from '../kit/useCollect';
import { useExport } from '../kit/useExport';
import { collectReturnPath } from '../links';
import { returnsHistorySheets } from '../papers/returnsHistorySheets';
import { workbookOutcome } from '../papers/statementPapers';
import { ByItemTable } from './ByItemTable';

/**
 * The first two limit the screen: returns shown before the button for more, and item lines shown
 * on one card. The third keeps the sheet names within the 31 characters that Excel allows.
 */
const [FIRST_ENTRIES, FIRST_LINES, SHEET_NAME] = [15, 6, 30];

/**
 * Turns the history into two sheets and hands them over for sharing. The headings and status words
 * are translated here and passed in, so `returnsHistorySheets` receives finished text. The promise
 * it returns is what `start` in `History` runs.
 */
function shareHistory(history: ReturnsHistory, { t, lang, now }: ViewContext) {
  const { byItem, all } = returnsHistorySheets(history, {
    item: t('collect.hist_item'),
    pieces: t('collect.ret_pieces'),
    value: t('collect.hist_value'),
    last: t('collect.hist_last'),
    date: t('collect.pdf_date'),
    ref: t('collect.hist_ref'),
    status: t('collect.hist_status'),
    total: t('collect.pdf_total'),
    statuses: {
      entered: t('collect.hist_st_entered'),
      expected: t('collect.hist_st_expected'),
      waiting: t('collect.hist_st_waiting'),
    },
  });
  // Arabic sheets run from right to left; this applies to both sheets.
  const rtl = lang === 'ar';
  // The file name carries the first account, or `client` when the history lists none, and the day
  // in Baghdad at `now`. The last row is set in bold on the sheet by item alone.
  return workbookOutcome(
    generateAndShareXlsx(`returns-${history.accounts[0] ?? 'client'}-${baghdadDay(now)}`, [
      { ...byItem, name: cut(t('collect.hist_by_item'), SHEET_NAME), rtl, boldLastRow: true },
      { ...all, name: cut(t('collect.hist_all'), SHEET_NAME), rtl },
    ]),
  );
}

/**
 * Account and client name go to the query together, as one object.
 */
export function CollectReturnsHistoryScreen(of: { acc: string; client: string }) {
  const { t } = useCollect();
  return (
    <Page title={t('collect.hist_title')} query={useReturnsHistory(of)}>
      {(history) => <History history={history} />}
    </Page>
  );
}

/**
 * Each block depends on its own data: without returns, a note replaces the export button, and a
 * heading is left out when its list is empty. A return without an `id` still gets a card, but
 * tapping it opens nothing.
 */
function History({ history }: { history: ReturnsHistory }) {
  const { ctx, t, word, nav } = useCollect();
  // One export runs at a time from here, because `busy` disables the button; a failure ends up in
  // `error` below it.
  const { busy, error, start } = useExport();
  // Goes from false to true and not back while the screen stands. With 20 returns, 15 cards and
  // the button appear first, then all 20, since a slice up to undefined runs to the end. With
  // exactly 15 there is no button.
  const [showsAll, showAll] = useState(false);
  // The expected credit gets a row when it is above 0.
  const { returns, by_item, expected_credit_iqd } = history;
  return (
    <>
      <CardRow>
        <Title text={history.customer ?? ''} lines={2} />
        <KV k={t('collect.hist_total')} v={fmt(history.total_iqd)} strong />
        <KV k={t('collect.ret_total_pieces')} v={fmt(history.total_pieces)} />
        {expected_credit_iqd > 0 && <KV k={t('collect.ret_credit_expected')} v={fmt(expected_credit_iqd)} />}
      </CardRow>
      {returns.length > 0 ? (
        <GhostButton
          icon="doc"
          label={t('collect.excel_button')}
          disabled={busy}
          onPress={() => start(() => shareHistory(history, ctx))}
        />
      ) : (
        <Meta text={t('collect.hist_empty')} />
      )}
      <Err of={error} />
      {by_item.length > 0 && <SectionHead title={t('collect.hist_by_item')} />}
      {by_item.length > 0 && <ByItemTable items={by_item} />}
      {returns.length > 0 && <SectionHead title={t('collect.hist_all')} />}
      {returns
        .slice(0, showsAll ? undefined : FIRST_ENTRIES)
        .map(({ id, source, ref, date, value_iqd, status, lines }, at) => (
          // oxlint-disable-next-line react/no-array-index-key -- one document may stand twice
          <CardRow key={`${source}-${ref}-${at}`} onPress={id ? () => nav.open(collectReturnPath(id)) : undefined}>
            <KV k={`${isolate(dmy(date))} · ${isolate(ref)}`} v={fmt(value_iqd)} strong />
            <Pill tone={toneIn(HIST_TONE, status)} text={word('collect.hist_st_', status)} />
            {lines.slice(0, FIRST_LINES).map(({ item, pieces }, line) => (
              // oxlint-disable-next-line react/no-array-index-key -- so may an item
              <Meta key={line} text={joined(item && isolate(item), t('collect.ret_pieces_n', { n: fmt(pieces) }))} />
            ))}
          </CardRow>
        ))}
      {!showsAll && returns.length > FIRST_ENTRIES && (
        <GhostButton label={t('collect.show_more')} onPress={() => showAll(true)} />
      )}
    </>
  );
}
