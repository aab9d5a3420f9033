/*
 * Offers the ways to take a report along: view it as a paper, export it as Excel or PDF, save it,
 * or ask about it. Excel, saving and asking work from `target`, the report's key with its filters
 * and period, while the paper is built from the answer on show. ExportRow and PdfWindow share one
 * useExport, so both show the same export state and start the same actions.
 */
import { usePathname } from 'expo-router';
import { useState } from 'react';

import { stripIsolates } from '@/core/format/bidi';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { runFoundersExcel } from '../../exports/shareFile';
import { sharePaper } from '../../exports/sharePaper';
import { useExport } from '../../exports/useExport';
import { AskAboutButton } from '../../kit/AskEntry';
import { useOpenThread } from '../../kit/useOpenThread';
import type { ReportEnvelope } from '../../report-wire/envelope';
import { type ReportTarget } from '../saved/savedReport';
import { SaveReportSheet } from '../saved/SaveReportSheet';
import { askContext } from './askContext';
import { ExportRow } from './ExportRow';
import { PdfWindow } from './PdfWindow';
import type { ReportKind } from './ReportKind';
import { reportDocument } from './reportPdf';
import type { ReportState } from './useReportState';

interface Props<Report extends ReportEnvelope> {
  kind: ReportKind<Report>;
  state: ReportState<Report>;
  title: string;
  /** The answer on show. */
  report: Report | undefined;
}

/** What can be done with a report as a whole. */
export function ReportActions<Report extends ReportEnvelope>({ kind, state, title, report }: Props<Report>) {
  const copy = useBoardCopy();
  const { run, ...exported } = useExport();
  const [isViewing, setViewing] = useState(false);
  // Holds the target as it was at the tap, so a later change of filters or period does not alter
  // what is being saved; null when nothing is.
  const [saving, setSaving] = useState<ReportTarget | null>(null);
  const openThread = useOpenThread();
  const from = usePathname();

  const { filters, period } = state;
  // Built from the current choice, not from the answer, so it can already name the next period
  // while the old answer is still on show.
  const target: ReportTarget = { key: kind.key, filters, period };
  // an answer for the period before is shown while the next is on its way, but nobody takes it along for the new one
  const printable = state.q.dimmed ? undefined : report;
  async function paper() {
    // Covers calls made while `ready` is false; as the function is async, the caller gets a
    // rejected promise.
    if (!printable) throw new Error('There is no answer to print');
    return reportDocument(kind, printable, copy);
  }
  const excel = () => void run('xlsx', (ports) => runFoundersExcel(ports, { ...target, lang: copy.lang }));
  const pdf = () => void run('pdf', (ports) => sharePaper(ports, paper));
  // The context travels as JSON text, and the title loses its bidi isolate marks before it becomes
  // the label.
  const ask = () => openThread('new', { from, ctx: JSON.stringify(askContext(target)), label: stripIsolates(title) });
  return (
    <>
      <ExportRow
        {...exported}
        ready={printable !== undefined}
        onView={() => setViewing(true)}
        onExcel={excel}
        onPdf={pdf}
        onSave={() => setSaving(target)}
      />
      <AskAboutButton onPress={ask} />
      <SaveReportSheet target={saving} onClose={() => setSaving(null)} />
      {isViewing && (
        <PdfWindow
          {...exported}
          title={title}
          load={paper}
          onExcel={excel}
          onPdf={pdf}
          onClose={() => setViewing(false)}
        />
      )}
    </>
  );
}
