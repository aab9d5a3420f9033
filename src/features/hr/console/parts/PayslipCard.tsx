import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ask, type Question } from '@/core/feature/ask';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { LinkButton } from '@/ui/button/LinkButton';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { PressRow } from '@/ui/list/PressRow';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { NoteLine } from '@/ui/status/NoteLine';
import { joinA11y } from '@/ui/text/joinA11y';

import type { Lines, Payslip } from '../data/hrParse';
import { hrWrites } from '../data/hrWrites';
import { monthLabel } from '../model/localDates';
import { exactMoney, totalOf } from '../model/payroll';
import { useHrWrite } from '../useHrWrite';
import { BreakLine } from './Line';
import { StatusChip, statusOf } from './StatusChip';
import { Words } from './Words';

interface Props {
  ctx: ViewContext;
  payslip: Payslip;
  onEdit: (payslip: Payslip) => void;
}

/** A payslip; a tap unfolds its lines, and what can be done while it is a draft. */
export const PayslipCard = memo(function PayslipCard({ ctx, payslip, onEdit }: Props) {
  const { t, lang } = ctx;
  const [isOpen, setOpen] = useState(false);
  const { status, earnings, deductions, notes, primary_currency: currency } = payslip;
  const { busy, notice, send } = useHrWrite(ctx);
  const month = monthLabel(payslip.period_year, payslip.period_month, lang);
  const net = exactMoney(totalOf(earnings) - totalOf(deductions), currency);

  async function act(write: OnlineWrite, question: Pick<Question, 'title' | 'body'>, yes: string, isRemoval = false) {
    const style = isRemoval ? 'destructive' : undefined;
    const answer = await ask({
      ...question,
      buttons: [
        { key: 'cancel', label: t('common.cancel'), style: 'cancel' },
        { key: 'yes', label: yes, style },
      ],
    });
    if (answer === 'yes') await send(write);
  }

  const linesOf = (lines: Lines) =>
    Object.entries(lines).map(([label, amount]) => (
      <BreakLine key={label} indent label={isolate(label)} value={exactMoney(amount, currency)} />
    ));
  return (
    <GlassCard variant="soft">
      <PressRow
        accessibilityLabel={joinA11y(month, net, t(statusOf(status).label))}
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={styles.head}
      >
        <Words title={month} sub={`${t('hr.payslipNet')} ${net}`} />
        <StatusChip t={t} status={status} />
      </PressRow>
      {isOpen && (
        <View style={styles.body}>
          <BreakLine bold label={t('hr.payslipEarnings')} value={exactMoney(totalOf(earnings), currency)} />
          {linesOf(earnings)}
          <BreakLine bold label={t('hr.payslipDeductions')} value={exactMoney(totalOf(deductions), currency)} />
          {linesOf(deductions)}
          <BreakLine bold accent label={t('hr.payslipNet')} value={net} />
          {notes && <NoteLine text={isolate(notes)} />}
          {status !== 'published' && notice && <ErrorLine text={notice} />}
          {status !== 'published' && (
            <View style={styles.actions}>
              <LinkButton
                small
                label={t('hr.payslipPublish')}
                disabled={busy}
                onPress={() =>
                  void act(
                    hrWrites.publishPayslip(payslip),
                    { title: t('hr.payslipPublishAsk', { month }), body: t('hr.payslipPublishNote') },
                    t('hr.payslipPublish'),
                  )
                }
              />
              <LinkButton small label={t('common.edit')} onPress={() => onEdit(payslip)} />
              <LinkButton
                small
                label={t('hr.payslipDelete')}
                disabled={busy}
                onPress={() =>
                  void act(
                    hrWrites.deletePayslip(payslip),
                    { title: t('hr.payslipDeleteAsk', { month }) },
                    t('hr.payslipDelete'),
                    true,
                  )
                }
              />
            </View>
          )}
        </View>
      )}
    </GlassCard>
  );
});

const styles = StyleSheet.create({
  head: { minHeight: 60, paddingVertical: 10, paddingHorizontal: 14 },
  body: { gap: 8, paddingBottom: 12, paddingHorizontal: 14 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 14 },
});
