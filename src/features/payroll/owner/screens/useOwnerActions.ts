import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import { useNav } from '@/core/feature/useNav';
import type { ScreenRead } from '@/core/feature/useScreenRead';
import { useSend } from '@/core/feature/useSend';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { SIGNATURE_PATH } from '@/features/documents/links';

import {
  type Adjustment,
  adjustPayroll,
  approvePayroll,
  approvePayrollGroup,
  exportPayroll,
  type PayrollCallResult,
} from '../data/calls';
import type { PayrollPage } from '../data/payrollPage';
import { dinars } from '../model/dinars';
import { dayText, monthLabel, outcomeText } from '../model/monthVM';

/** What the owner does with a month, one thing at a time. `note` is how the last one went. */
export function useOwnerActions(ctx: ViewContext, { put, reload }: ScreenRead<PayrollPage>) {
  const { t } = ctx;
  const nav = useNav();
  const send = useSend();
  const [note, setNote] = useState<{ ok: boolean; text: string } | null>(null);
  const cancel = { key: 'cancel', label: t('common.cancel'), style: 'cancel' } as const;

  async function askForSignature(): Promise<void> {
    const answer = await ask({
      title: t('owner.payroll_signature_needed'),
      body: t('payroll.owner.signature_body'),
      buttons: [{ key: 'sign', label: t('payroll.owner.add_signature') }, cancel],
    });
    if (answer === 'sign') nav.open(SIGNATURE_PATH);
  }

  /** Answers whether it worked. */
  async function run(call: () => Promise<PayrollCallResult>, done: string): Promise<boolean> {
    setNote(null);
    const result = await send.run(call);
    if (!result) return false;
    if ('page' in result) {
      put(result.page);
      setNote({ ok: true, text: done });
      return true;
    }
    const refused = 'refused' in result ? result.refused : null;
    if (refused === 'signature_required') void askForSignature();
    else setNote({ ok: false, text: outcomeText(ctx, result) });
    if (refused === 'changed') void reload();
    return false;
  }

  const isConfirmed = async (title: string, body: string): Promise<boolean> =>
    (await ask({ title, body, buttons: [{ key: 'approve', label: t('payroll.owner.approve') }, cancel] })) ===
    'approve';

  return {
    busy: send.busy,
    note,
    clearNote: () => setNote(null),
    adjust: ({ month }: PayrollPage, employeeId: string, adjustment: Adjustment | null) =>
      run(
        () => adjustPayroll(month, employeeId, adjustment),
        t(adjustment ? 'payroll.owner.saved' : 'payroll.owner.removed'),
      ),
    // the fingerprint is that of the figure which the question names
    async approveMonth({ month, net, fingerprint }: PayrollPage): Promise<void> {
      const title = t('payroll.owner.approve_month_title', { month: monthLabel(month) });
      if (!(await isConfirmed(title, t('payroll.owner.approve_month_body', { amount: dinars(ctx, net) })))) return;
      await run(() => approvePayroll(month, fingerprint), t('owner.payroll_approved_note'));
    },
    async approveGroup({ month, groups, groupApprovals }: PayrollPage, id: string): Promise<void> {
      const [group, fingerprint] = [groups.find((each) => each.id === id), groupApprovals.get(id)?.fingerprint];
      if (!group || !fingerprint) return;
      const title = t('payroll.owner.approve_group_title', { name: pick(group.name, ctx.lang) });
      if (!(await isConfirmed(title, t('payroll.owner.approve_group_body', { amount: dinars(ctx, group.net) }))))
        return;
      await run(
        () => approvePayrollGroup(month, id, fingerprint),
        t('owner.payroll_group_approved', { date: dayText(ctx.now) }),
      );
    },
    async exportMonth({ month }: PayrollPage): Promise<void> {
      setNote(null);
      const end = await send.run(() => exportPayroll(month));
      if (end === 'offline') setNote({ ok: false, text: t('owner.payroll_action_offline') });
      if (end === 'failed') setNote({ ok: false, text: t('owner.payroll_export_failed') });
    },
  };
}
