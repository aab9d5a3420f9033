import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { useNav } from '@/core/feature/useNav';
import type { ScreenRead } from '@/core/feature/useScreenRead';
import { useSend } from '@/core/feature/useSend';
import { useWrite } from '@/core/feature/useWrite';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { SIGNATURE_PATH } from '@/features/documents/links';
import { confirmSigning } from '@/features/documents/signature';

import { exportPayroll } from '../data/exportPayroll';
import { parsePayroll, type PayrollPage } from '../data/payrollPage';
import { type Adjustment, payrollWrites, refusalOf } from '../data/payrollWrites';
import { dinars } from '../model/dinars';
import { isolatedDay, monthLabel, refusalText } from '../model/monthVM';

type IsWaiting = (page: PayrollPage) => boolean;

/** What the owner does with a month, one thing at a time. `note` is how the last one went. */
export function useOwnerActions(ctx: ViewContext, { data: shown, put, reload }: ScreenRead<PayrollPage>) {
  const { t } = ctx;
  const nav = useNav();
  const { busy, notice, refuse, send } = useWrite({ refusal: (failure) => refusalText(ctx, refusalOf(failure)) });
  const exporting = useSend();
  const signing = useSend();
  const [done, setDone] = useState<string | null>(null);
  /** The page under a send without an answer: a newer one tells what became of it. */
  const [doubt, setDoubt] = useState<{ page: PayrollPage | null; isWaiting?: IsWaiting } | null>(null);
  const isOpen = doubt === null || doubt.page === shown || (shown && doubt.isWaiting?.(shown));
  const problem = isOpen ? notice : null;
  const cancel = { key: 'cancel', label: t('common.cancel'), style: 'cancel' } as const;

  function clearNote(): void {
    refuse(null);
    setDone(null);
    setDoubt(null);
  }

  async function askForSignature(): Promise<void> {
    const answer = await ask({
      title: t('owner.payroll_signature_needed'),
      body: t('payroll.owner.signature_body'),
      buttons: [{ key: 'sign', label: t('payroll.owner.add_signature') }, cancel],
    });
    if (answer === 'sign') nav.open(SIGNATURE_PATH);
  }

  /** Answers whether it worked. `isWaiting` is for an approval: whether a page still asks for it. */
  async function run(write: OnlineWrite, words: string, isWaiting?: IsWaiting): Promise<boolean> {
    clearNote();
    const end = await send(write);
    if (end?.kind === 'done') {
      const page = parsePayroll(end.answer);
      if (page) put(page);
      if (page) setDone(words);
      else refuse(t('owner.payroll_action_failed'));
      return page !== null;
    }
    if (end?.kind === 'unsure') {
      setDoubt({ page: shown, isWaiting });
      if (isWaiting) void reload();
    }
    const refused = end?.kind === 'refused' ? refusalOf(end.failure) : null;
    if (refused === 'changed') void reload();
    if (refused === 'signature_required') {
      refuse(null);
      void askForSignature();
    }
    return false;
  }

  /** Pay is approved with the owner's signature, so whoever holds the phone has to be the owner. */
  async function isConfirmed(title: string, body: string): Promise<boolean> {
    const buttons = [{ key: 'approve', label: t('payroll.owner.approve') }, cancel];
    return (await ask({ title, body, buttons })) === 'approve' && (await signing.run(confirmSigning)) === true;
  }

  return {
    busy: busy || exporting.busy || signing.busy,
    note: problem ? { ok: false, text: problem } : done ? { ok: true, text: done } : null,
    clearNote,
    /** Without the form nothing can be pressed again, so the page itself tells whether it was saved. */
    leaveForm(): void {
      if (doubt !== null && doubt.page === shown) void reload();
    },
    adjust: ({ month }: PayrollPage, employeeId: string, adjustment: Adjustment | null) =>
      run(
        payrollWrites.adjust(month, employeeId, adjustment),
        t(adjustment ? 'payroll.owner.saved' : 'payroll.owner.removed'),
      ),
    // the fingerprint is that of the figure which the question names
    async approveMonth({ month, net, fingerprint }: PayrollPage): Promise<void> {
      const title = t('payroll.owner.approve_month_title', { month: monthLabel(month) });
      if (!(await isConfirmed(title, t('payroll.owner.approve_month_body', { amount: dinars(ctx, net) })))) return;
      await run(
        payrollWrites.approve(month, fingerprint),
        t('owner.payroll_approved_note'),
        ({ status }) => status !== 'approved',
      );
    },
    async approveGroup({ month, groups, groupApprovals }: PayrollPage, id: string): Promise<void> {
      const [group, fingerprint] = [groups.find((each) => each.id === id), groupApprovals.get(id)?.fingerprint];
      if (!group || !fingerprint) return;
      const title = t('payroll.owner.approve_group_title', { name: pick(group.name, ctx.lang) });
      if (!(await isConfirmed(title, t('payroll.owner.approve_group_body', { amount: dinars(ctx, group.net) }))))
        return;
      await run(
        payrollWrites.approveGroup(month, id, fingerprint),
        t('owner.payroll_group_approved', { date: isolatedDay(ctx.now) }),
        (page) => page.groupApprovals.get(id)?.status !== 'approved',
      );
    },
    async exportMonth({ month }: PayrollPage): Promise<void> {
      clearNote();
      const end = await exporting.run(() => exportPayroll(month));
      if (end === 'offline') refuse(t('owner.payroll_action_offline'));
      if (end === 'failed') refuse(t('owner.payroll_export_failed'));
    },
  };
}
