import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import { lookUp } from '@/core/feature/lookUp';
import { useSend } from '@/core/feature/useSend';
import { useWrite } from '@/core/feature/useWrite';
import { useT } from '@/core/lang/useT';

import type { Payslip } from '../data/payslip';
import { receivedAtOf } from '../data/payslipVault';
import { receiptWrite } from '../data/receiptWrite';
import { realSavePdfPorts, savePdf } from '../data/savePdf';
import { receiptRefusal, SAVE_TEXTS } from '../model/payslipVM';

/** Saving the PDF and confirming the receipt, each with why its last try came to nothing. */
export function usePayslipActions(payslip: Payslip) {
  const t = useT();
  const saving = useSend();
  const { busy, notice, send } = useWrite({ refusal: (failure) => receiptRefusal({ t }, failure) });
  const [pdfProblem, setPdfProblem] = useState<string | null>(null);
  const [receivedAt, setReceivedAt] = useState<string | null>(null);

  async function isAgreed(): Promise<boolean> {
    const buttons = [
      { key: 'save', label: t('payroll.save_anyway') },
      { key: 'cancel', label: t('common.cancel'), style: 'cancel' },
    ] as const;
    return (await ask({ title: t('payroll.save_pdf_title'), body: t('payroll.save_pdf_body'), buttons })) === 'save';
  }

  async function save(): Promise<void> {
    setPdfProblem(null);
    const key = lookUp(SAVE_TEXTS, await saving.run(() => savePdf(realSavePdfPorts(isAgreed), payslip)));
    if (key) setPdfProblem(t(key));
  }

  async function confirm(): Promise<void> {
    const end = await send(receiptWrite(payslip.id));
    if (end?.kind === 'done') setReceivedAt(receivedAtOf(end.answer));
  }

  return {
    pdfProblem,
    receiptProblem: notice,
    receivedAt,
    isSaving: saving.busy,
    isConfirming: busy,
    save: (): void => void save(),
    confirm: (): void => void confirm(),
  };
}
