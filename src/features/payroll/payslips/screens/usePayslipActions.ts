import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import { lookUp } from '@/core/feature/lookUp';
import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';

import { confirmReceived, realConfirmReceivedPorts } from '../data/confirmReceived';
import type { Payslip } from '../data/payslip';
import { realSavePdfPorts, savePdf } from '../data/savePdf';
import { RECEIPT_TEXTS, SAVE_TEXTS } from '../model/payslipVM';

/** Saving the PDF and confirming the receipt. `problem` says why the last try came to nothing. */
export function usePayslipActions(payslip: Payslip) {
  const t = useT();
  const [saving, confirming] = [useSend(), useSend()];
  const [problem, setProblem] = useState<string | null>(null);
  const [receivedAt, setReceivedAt] = useState<string | null>(null);

  async function isAgreed(): Promise<boolean> {
    const buttons = [
      { key: 'save', label: t('payroll.save_anyway') },
      { key: 'cancel', label: t('common.cancel'), style: 'cancel' },
    ] as const;
    return (await ask({ title: t('payroll.save_pdf_title'), body: t('payroll.save_pdf_body'), buttons })) === 'save';
  }

  async function save(): Promise<void> {
    setProblem(null);
    const key = lookUp(SAVE_TEXTS, await saving.run(() => savePdf(realSavePdfPorts(isAgreed), payslip)));
    if (key) setProblem(t(key));
  }

  async function confirm(): Promise<void> {
    setProblem(null);
    const end = await confirming.run(() => confirmReceived(realConfirmReceivedPorts, payslip.id));
    if (end?.kind === 'ok') setReceivedAt(end.receivedAt);
    const key = lookUp(RECEIPT_TEXTS, end?.kind);
    if (key) setProblem(t(key));
  }

  return {
    problem,
    receivedAt,
    isSaving: saving.busy,
    isConfirming: confirming.busy,
    save: (): void => void save(),
    confirm: (): void => void confirm(),
  };
}
