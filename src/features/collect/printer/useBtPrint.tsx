/*
 * Turns a receipt into a bitmap by drawing it as a real view off screen, then sends the bitmap to
 * a Bluetooth printer. `render` puts a job in state, `host` mounts the ticket for it, and the
 * ticket's `onReady` lets `render` go on to the capture. `print` runs `render` first and the
 * transport after it. Both the job and the ref are single, so a second call must wait for the
 * first to end.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { captureView } from '@/platform/capture/captureView';
import { hidden } from '@/ui/theme/hidden';

import type { CollectReceipt } from '../data/accountReads';
import type { PaperWidth } from '../papers/receiptLines';
import { type MonoBitmap, PAPER_DOTS, toBitmap } from './monoBitmap';
import { chunks, receiptJob } from './receiptJob';
import { ReceiptTicket } from './ReceiptTicket';
import { type SavedPrinter, savePrinter } from './savedPrinter';
import { isSameLink, sendToPrinter } from './transport';

const READY_MS = 2500;
const SETTLE_MS = 120;

/**
 * One mounted ticket. `n` is its React key, so printing the same receipt again mounts a fresh
 * ticket.
 */
interface Job {
  readonly r: CollectReceipt;
  readonly paper: PaperWidth;
  readonly n: number;
  readonly onReady: () => void;
}

/** Prints one receipt at a time. The screen draws `host`, outside any sheet or clipped list. */
export function useBtPrint() {
  const [job, setJob] = useState<Job | null>(null);
  const ticket = useRef<View>(null);

  async function render(r: CollectReceipt, paper: PaperWidth): Promise<MonoBitmap> {
    try {
      // Settles on whichever comes first, the ticket's `onReady` or the timer, so a ticket that
      // never reports delays the job by 2500 ms at most. The later call does nothing.
      await new Promise<void>((onReady) => {
        setTimeout(onReady, READY_MS);
        setJob({ r, paper, n: Date.now(), onReady });
      });
      await new Promise((resolve) => setTimeout(resolve, SETTLE_MS));
      if (!ticket.current) throw new Error('not mounted');
      const { rgba, width, height } = await captureView(ticket.current, PAPER_DOTS[paper]);
      return toBitmap(rgba, width, height);
    } finally {
      // Runs after a failed capture too, so the hidden ticket never stays mounted.
      setJob(null);
    }
  }

  async function print(r: CollectReceipt, printer: SavedPrinter, onProgress: (percent: number) => void): Promise<void> {
    const bytes = receiptJob(await render(r, printer.paper), printer);
    const link = await sendToPrinter(printer.id, printer.link, (maxLen) => chunks(bytes, maxLen), onProgress);
    // Reached only when sending succeeded, so a link that failed is never stored.
    if (!isSameLink(link, printer.link)) savePrinter({ ...printer, link });
  }

  const host = job && (
    <View {...hidden()} style={styles.away}>
      <ReceiptTicket key={job.n} ref={ticket} r={job.r} paper={job.paper} onReady={job.onReady} />
    </View>
  );
  return { host, render, print };
}

const styles = StyleSheet.create({ away: { position: 'absolute', top: 0, start: -10_000, pointerEvents: 'none' } });
