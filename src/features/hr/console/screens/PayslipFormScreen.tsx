/*
 * Makes a new payslip or edits an existing one. The outer screen finds the payslip and mounts
 * `Form` only once it is there or none is needed. `Form` then holds the typed values in its own
 * state, derives the totals from them at each render, and on saving checks the lines before it
 * sends a create or an update. Only a finished write leads back.
 */
import { useState } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useFirst } from '@/core/feature/useFirst';
import { useNow } from '@/core/feature/useNow';
import { periodParts, shiftPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { PulseCta } from '@/ui/button/PulseCta';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { FormField } from '@/ui/form/FormField';
import { StillWhileSending } from '@/ui/form/StillWhileSending';
import { TextArea } from '@/ui/form/TextArea';
import { formatPeriod } from '@/ui/looks/glass/figures';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GX } from '@/ui/looks/glass/gx';
import { MonthStepper } from '@/ui/looks/glass/MonthStepper';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { NotFoundCard } from '@/ui/status/NotFoundCard';

import { tell } from '../../kit/tell';
import type { Ways } from '../../kit/useWays';
import type { HrPage } from '../../links';
import { useHrEmployee } from '../data/hrConsole';
import type { Payslip } from '../data/hrParse';
import { hrWrites } from '../data/hrWrites';
import { currentMonth } from '../model/localDates';
import { exactMoney, type FormLine, newRow, readSalary, rowsOf, savedLines, totalOf } from '../model/payroll';
import { ConsolePage } from '../parts/ConsolePage';
import { CurrencyToggle } from '../parts/CurrencyToggle';
import { TotalLine } from '../parts/Line';
import { RowSection } from '../parts/RowSection';
import { useHrWrite } from '../useHrWrite';

/**
 * The single row shown when the employee was read but has no payslip with the wanted id.
 */
const GONE = [{ key: 'gone', node: <NotFoundCard /> }];

interface Props {
  /**
   * The employee's id, used to look up an existing payslip and to say whose a new one is.
   */
  employee: string;
  /** Null makes a new payslip. */
  id: string | null;
  ways: Ways<HrPage>;
}

export function PayslipFormScreen({ employee, id, ways }: Props) {
  const ctx = useCtx(useNow());
  // A new payslip needs nothing from the server, so the read is switched off. For an edit, the
  // payslip is picked out of the employee's own list.
  const read = useHrEmployee(employee, { enabled: id !== null });
  // later answers must not change what is being typed
  const payslip = useFirst(() => read.data?.payslips.find((each) => each.id === id) ?? null);
  // `Form` copies the payslip into state when it mounts and would miss one that came later, so it
  // has to wait. Until then the console page stands in with the state of the read.
  if (id === null || payslip) return <Form ctx={ctx} employee={employee} payslip={payslip} ways={ways} />;
  return <ConsolePage ctx={ctx} title={ctx.t('hr.payslipEdit')} onBack={ways.back} read={read} rows={() => GONE} />;
}

interface FormProps extends Pick<Props, 'employee' | 'ways'> {
  ctx: ViewContext;
  /**
   * Null for a new payslip. This decides the starting values, whether the month can be chosen, and
   * which write is sent.
   */
  payslip: Payslip | null;
}

function Form({ ctx, employee, payslip, ways }: FormProps) {
  const { t, lang } = ctx;
  // Matters for a new payslip only: an update sends no period, and the stepper is hidden for it.
  const [month, setMonth] = useState(() => currentMonth(ctx.now));
  const [currency, setCurrency] = useState(payslip?.primary_currency ?? 'IQD');
  // A new payslip starts with one blank earning, because saving needs at least one. Deductions may
  // be empty, so they start without a blank line.
  const [earnings, setEarnings] = useState<readonly FormLine[]>(() =>
    payslip ? rowsOf(payslip.earnings) : [newRow()],
  );
  const [deductions, setDeductions] = useState<readonly FormLine[]>(() => rowsOf(payslip?.deductions));
  const [notes, setNotes] = useState(payslip?.notes ?? '');
  const { busy, notice, send } = useHrWrite(ctx);
  // Worked out once per render for both the totals and `save`, so what is sent matches the sums on
  // screen.
  const [earned, taken] = [savedLines(earnings), savedLines(deductions)];

  async function save(): Promise<void> {
    // `readSalary` gives NaN for an amount it cannot read. One such line, on either side, stops
    // the save before anything is sent.
    const isUnreadable = ({ amount }: FormLine) => Number.isNaN(readSalary(amount));
    if ([...earnings, ...deductions].some(isUnreadable)) return tell(t('hr.payslipNew'), t('hr.payrollInvalidAmount'));
    // Counts what `savedLines` kept, not the rows on screen, so a form may show earning rows and
    // still be stopped here.
    if (Object.keys(earned).length === 0) return tell(t('hr.payslipNew'), t('hr.payslipNeedEarning'));
    // Both writes share this content. Notes of nothing but spaces are sent as null.
    const content = { primary_currency: currency, earnings: earned, deductions: taken, notes: notes.trim() || null };
    const { year = 0, month: number = 0 } = periodParts(month) ?? {};
    // An update hands over the original payslip with the new content; only a create names the
    // employee and the period.
    const end = await send(
      payslip
        ? hrWrites.updatePayslip(payslip, content)
        : hrWrites.createPayslip({ user_id: employee, period_year: year, period_month: number, ...content }),
    );
    // Any other ending stays on the form, so the typed values are kept and can be sent again.
    if (end?.kind === 'done') ways.back();
  }

  // Formats in the currency chosen at the moment. Switching the currency converts nothing: an
  // amount of 1000 stays 1000 under the other one.
  const money = (amount: number) => exactMoney(amount, currency);
  // Net is earnings less deductions: 1250 and 100 give 1150. Nothing holds it at zero, so 100 and
  // 250 give -150. The notice of a failed write stands right above the save button.
  return (
    <Frame>
      <StillWhileSending style={{ flex: 1 }}>
        <Header ctx={ctx} title={t(payslip ? 'hr.payslipEdit' : 'hr.payslipNew')} onBack={ways.back}>
          {!payslip && (
            <MonthStepper
              label={formatPeriod(month, lang)}
              prevLabel={t('owner.previous_month')}
              nextLabel={t('owner.next_month')}
              onPrev={() => setMonth(shiftPeriod(month, -1))}
              onNext={() => setMonth(shiftPeriod(month, 1))}
            />
          )}
        </Header>
        <DockScrollView contentContainerStyle={{ gap: 12 }}>
          <CurrencyToggle value={currency} onChange={setCurrency} />
          <RowSection
            title={t('hr.payslipEarnings')}
            rows={earnings}
            setRows={setEarnings}
            addLabel={t('hr.payslipAddEarning')}
            accent={GX.tint.green.fg}
          />
          <RowSection
            title={t('hr.payslipDeductions')}
            rows={deductions}
            setRows={setDeductions}
            addLabel={t('hr.payslipAddDeduction')}
            accent={GX.redDeep}
          />
          <GlassCard variant="soft" style={{ gap: 8, padding: 14 }}>
            <TotalLine muted label={t('hr.payslipEarnings')} value={money(totalOf(earned))} />
            <TotalLine muted label={t('hr.payslipDeductions')} value={money(totalOf(taken))} />
            <TotalLine big accent label={t('hr.payslipNet')} value={money(totalOf(earned) - totalOf(taken))} />
          </GlassCard>
          <FormField label={t('hr.payslipNotes')} optional={t('common.optional')}>
            <TextArea label={t('hr.payslipNotes')} value={notes} onChange={setNotes} />
          </FormField>
          {notice && <ErrorLine text={notice} />}
          <PulseCta label={t('common.save')} busy={busy} onPress={() => void save()} />
        </DockScrollView>
      </StillWhileSending>
    </Frame>
  );
}
