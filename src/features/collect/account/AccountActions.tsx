/*
 * Shows the round buttons of one account, the sheet that a button opens, and the preview of a PDF
 * statement. Both exports go through the range sheet: a pick is kept and the sheet is told to
 * close, and the statement is built only once the sheet reports that it has closed. A PDF model
 * then goes into state for the viewer, while a workbook goes straight to sharing through the
 * export hook, whose busy flag disables both export buttons.
 */
import { useRef, useState } from 'react';

import { baghdadNow } from '@/ui/paper/baghdadNow';
import { PaperViewer } from '@/ui/paper/PaperViewer';

import type { AccountData } from '../data/accountReads';
import type { Days } from '../data/ranges';
import { Err } from '../kit/captions';
import { Across } from '../kit/layout';
import { BRAND_RED, TEAL } from '../kit/RedBox';
import { useCollect, usePaperUser } from '../kit/useCollect';
import { useExport, viewerLabels } from '../kit/useExport';
import { useSheet } from '../kit/useSheet';
import { statementModel, type StatementModel } from '../papers/statementModel';
import { shareStatementPdf, shareStatementXlsx, statementPdfHtml } from '../papers/statementPapers';
import { RatingSheet } from '../sheets/RatingSheet';
import { ReminderSheet } from '../sheets/ReminderSheet';
import { StatementRangeSheet } from '../sheets/StatementRangeSheet';
import { RoundAction } from './RoundAction';

type Kind = 'pdf' | 'xlsx';

/** The row of actions under an account's head, with their sheets and the statement's preview. */
export function AccountActions({ data, asOf }: { data: AccountData; asOf: string }) {
  const { t } = useCollect();
  const user = usePaperUser();
  // One name covers all four sheets, so no two of them are rendered together.
  const sheet = useSheet<Kind | 'remind' | 'rating'>();
  const workbook = useExport();
  // Model and day are stored together, so the preview and the shared PDF come from the same
  // snapshot even if the account data is read again meanwhile.
  const [paper, setPaper] = useState<{ model: StatementModel; day: string } | null>(null);
  // Carries the pick from the sheet to its closing without a render. The outer null means that
  // nothing was picked; a picked range can itself be null, which is why it is wrapped in an
  // object.
  const wanted = useRef<{ range: Days | null } | null>(null);
  const { which, key, props } = sheet;

  function pick(range: Days | null): void {
    wanted.current = { range };
    props.onClose();
  }
  // only when the sheet has gone: two windows at once do not open on Android
  function exportStatement(): void {
    // Dismissing the sheet without a pick also ends here, and must export nothing.
    if (!wanted.current) return;
    // The clock is read once, so that the model and the day cut from its first ten characters
    // cannot fall on different sides of midnight.
    const now = baghdadNow();
    const [model, day] = [statementModel(data, now, user, wanted.current.range, asOf), now.slice(0, 10)];
    // Cleared so that a later dismissal does not export the old range again.
    wanted.current = null;
    if (which === 'pdf') setPaper({ model, day });
    else workbook.start(() => shareStatementXlsx(model, day));
  }

  return (
    <>
      <Across>
        <RoundAction
          icon="doc"
          color={BRAND_RED}
          label={t('collect.pdf')}
          disabled={workbook.busy}
          onPress={() => sheet.open('pdf')}
        />
        <RoundAction
          icon="grid"
          color={TEAL}
          label={t('collect.excel_button')}
          disabled={workbook.busy}
          onPress={() => sheet.open('xlsx')}
        />
        {data.can_collect && (
          <RoundAction icon="bell" label={t('collect.remind_title')} onPress={() => sheet.open('remind')} />
        )}
        {data.can_collect && (
          <RoundAction icon="award" label={t('collect.rating')} onPress={() => sheet.open('rating')} />
        )}
      </Across>
      <Err of={workbook.error} />
      {(which === 'pdf' || which === 'xlsx') && (
        <StatementRangeSheet key={key} {...props} onPick={pick} onClosed={exportStatement} />
      )}
      {which === 'remind' && <ReminderSheet key={key} {...props} custAcc={data.account.cust_acc} />}
      {which === 'rating' && <RatingSheet key={key} {...props} account={data.account} />}
      {paper && (
        <PaperViewer
          html={statementPdfHtml(paper.model)}
          onShare={() => shareStatementPdf(paper.model, paper.day)}
          labels={viewerLabels(t)}
          onClose={() => setPaper(null)}
        />
      )}
    </>
  );
}
