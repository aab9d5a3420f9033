import { useState } from 'react';
import { View } from 'react-native';

import { grouped } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { AmountField } from '@/ui/form/AmountField';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { TextLine } from '@/ui/form/TextLine';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';

import { ADJUST_KINDS, type PayrollRow } from '../data/payrollPage';
import type { Adjustment } from '../data/payrollWrites';
import { checkAdjust, REASON_MAX } from '../model/adjust';
import { dinars } from '../model/dinars';

interface Props {
  ctx: ViewContext;
  row: PayrollRow;
  busy: boolean;
  /** Why the last try came to nothing. */
  problem: string | null;
  /** Null takes the adjustment away. */
  onSave: (adjustment: Adjustment | null) => void;
}

export function AdjustForm({ ctx, row, busy, problem, onSave }: Props) {
  const { t } = ctx;
  const { adjustment } = row;
  const [kind, setKind] = useState(adjustment?.kind ?? null);
  const [typed, setTyped] = useState(adjustment ? grouped(adjustment.amount) : '');
  const [reason, setReason] = useState(adjustment?.reason ?? '');
  const [wasTried, setWasTried] = useState(false);

  const { ok, amount, after, errors } = checkAdjust(row, kind, typed, reason);
  const errorOf = (code: (typeof errors)[keyof typeof errors]) =>
    code && (wasTried || code === 'amount_too_big') ? t(`owner.payroll_err_${code}`, { max: REASON_MAX }) : null;
  const [amountError, reasonError] = [errorOf(errors.amount), errorOf(errors.reason)];
  const chips = ADJUST_KINDS.map((value) => ({ value, label: t(`payroll.owner.${value}`), selected: value === kind }));
  const amountLabel = t(kind === 'set_net' ? 'payroll.owner.net_field' : 'payroll.owner.amount_field');

  function save(): void {
    setWasTried(true);
    if (ok && kind && amount !== null) onSave({ kind, amount, reason: reason.trim() });
  }

  return (
    <View style={{ gap: 14, marginVertical: 4 }}>
      <FormField label={t('payroll.owner.adjust')}>
        <Chips chips={chips} a11yLabel={t('payroll.owner.adjust')} onSelect={setKind} />
      </FormField>
      {kind && (
        <>
          <FormField label={amountLabel} error={amountError}>
            <AmountField label={amountLabel} value={typed} onChange={setTyped} invalid={amountError !== null} />
          </FormField>
          <FormField label={t('payroll.owner.reason')} error={reasonError}>
            <TextLine
              label={t('payroll.owner.reason')}
              value={reason}
              onChange={setReason}
              maxLength={REASON_MAX}
              invalid={reasonError !== null}
            />
          </FormField>
          <View style={{ gap: 10 }}>
            {after !== null && <Note text={t('payroll.owner.new_net', { amount: dinars(ctx, after) })} />}
            {problem && <ErrorBanner text={problem} />}
            <PulseCta label={t('payroll.owner.save')} busy={busy} onPress={save} />
            {adjustment && (
              <GhostButton danger label={t('payroll.owner.remove')} disabled={busy} onPress={() => onSave(null)} />
            )}
          </View>
        </>
      )}
    </View>
  );
}
