/*
 * Shows one receipt inside the printer animation and offers printing, a PDF and the printer
 * settings. Each action goes through `hand`, which clears the old error, runs under the shared
 * `busy` flag and stores the text key that comes back, null meaning no error. `host` holds the
 * off-screen ticket for a Bluetooth print and must stay mounted beside the page for `print` to
 * work.
 */
import { useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import type { TextKey } from '@/core/lang/i18n';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { ErrorLine } from '@/ui/form/ErrorLine';

import { type CollectReceipt, useReceipt } from '../data/accountReads';
import { Err, Meta } from '../kit/captions';
import { Across, Column, Grow } from '../kit/layout';
import { Page } from '../kit/Page';
import { useCollect } from '../kit/useCollect';
import { COLLECT_PRINTER_PATH } from '../links';
import { printReceipt, shareReceiptPdf } from '../papers/receiptPaper';
import { ReceiptTicket } from '../printer/ReceiptTicket';
import { loadPrinter } from '../printer/savedPrinter';
import { bleAvailable, errorKey } from '../printer/transport';
import { useBtPrint } from '../printer/useBtPrint';
import { ReceiptPrinter } from './ReceiptPrinter';

/**
 * Gates both sides of the screen: a reverted receipt loses its actions in the footer and gets an
 * error line in the body.
 */
const isReverted = ({ status }: CollectReceipt) => status === 'reverted';

/** A receipt, and the three ways to hand it over. */
export function CollectReceiptScreen({ id }: { id: number | null }) {
  const { t, nav } = useCollect();
  const query = useReceipt(id);
  const { host, print } = useBtPrint();
  const { busy, run } = useSend();
  const [error, setError] = useState<TextKey | null>(null);
  const [progress, setProgress] = useState<number | null>(null);

  // Resolves to an error key and does not reject for a failed Bluetooth print, because `errorKey`
  // maps the failure to a text.
  async function printOut(r: CollectReceipt): Promise<TextKey | null> {
    // Without Bluetooth the saved printer isn't even read, and the job falls to `printReceipt`, as
    // it does when no printer is saved.
    const printer = bleAvailable() ? loadPrinter() : null;
    if (!printer) return (await printReceipt(r)) === 'failed' ? 'collect.receipt_print_failed' : null;
    // Zero, not null, so the progress line shows while the ticket is still being drawn. The
    // `finally` below takes it away on success and on failure.
    setProgress(0);
    return print(r, printer, setProgress)
      .then(() => null, errorKey)
      .finally(() => setProgress(null));
  }
  const sharePdf = async (r: CollectReceipt) =>
    (await shareReceiptPdf(r)) === 'failed' ? 'collect.err_generic' : null;
  // The old error goes before the new run starts, so a retry doesn't show the last failure beside
  // its own progress.
  function hand(over: () => Promise<TextKey | null>): void {
    setError(null);
    void run(over).then(setError);
  }

  // no paper says that money was taken which was given back
  const actions = (r: CollectReceipt) =>
    !isReverted(r) && (
      <Column>
        <Err of={error} />
        {progress !== null && <Meta text={t('collect.printer_sending', { n: `${progress}%` })} />}
        <Across>
          <Grow>
            <PulseCta icon="print" label={t('collect.print')} busy={busy} onPress={() => hand(() => printOut(r))} />
          </Grow>
          <GhostButton icon="share" label={t('collect.pdf')} disabled={busy} onPress={() => hand(() => sharePdf(r))} />
        </Across>
      </Column>
    );
  // Disabled while busy, since leaving for the printer page in the middle of a print could unmount
  // `host`.
  const settings = (
    <GhostButton
      icon="gear"
      label={t('collect.printer_title')}
      disabled={busy}
      onPress={() => nav.open(COLLECT_PRINTER_PATH)}
    />
  );
  return (
    <>
      <Page title={query.data?.pay_no ?? t('collect.receipt_title')} query={query} footer={actions}>
        {(r) => (
          <>
            {isReverted(r) && <ErrorLine text={t('collect.att_reverted')} />}
            <ReceiptPrinter key={r.id} orderKey={String(r.id)} after={settings}>
              <ReceiptTicket r={r} paper={80} />
            </ReceiptPrinter>
          </>
        )}
      </Page>
      {host}
    </>
  );
}
