import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate, isolateNumber } from '@/core/format/bidi';
import { mirrorChevron } from '@/core/format/direction';
import type { ViewContext } from '@/core/format/viewContext';
import { PressRow } from '@/ui/list/PressRow';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import type { EmployeeEntry } from '../data/hrParse';
import { monthLabel } from '../model/localDates';
import { fmtMoney } from '../model/payroll';
import { StatusChip, statusOf } from './StatusChip';
import { Words } from './Words';

interface Props {
  ctx: ViewContext;
  row: EmployeeEntry;
  onPress: (id: string) => void;
}

export const EmployeeRow = memo(function EmployeeRow({ ctx, row, onPress }: Props) {
  const { t, lang } = ctx;
  const { id, job_role: job, department, employee_no: no, latest_payslip: payslip } = row;
  const name = isolate(row.full_name);
  const place = job ?? department;
  const sub = [place && isolate(place), no && isolateNumber(no)].filter(Boolean).join('  ·  ');
  const month = payslip && monthLabel(payslip.period_year, payslip.period_month, lang);
  const salary = fmtMoney(row.base_salary, row.base_currency);
  const state = t(statusOf(payslip?.status).label);
  return (
    <GlassCard variant="soft">
      <PressRow
        accessibilityLabel={joinA11y(name, sub, state, month, t('hr.payrollBase'), salary)}
        onPress={() => onPress(id)}
        style={styles.row}
      >
        <Words title={name} sub={sub}>
          <View style={styles.payslip}>
            <StatusChip t={t} status={payslip?.status} />
            {month && (
              <Text variant="micro" style={styles.faint}>
                {month}
              </Text>
            )}
          </View>
        </Words>
        <View style={styles.end}>
          <Text variant="micro" weight="bold" style={styles.caption}>
            {t('hr.payrollBase')}
          </Text>
          <Text variant="label" weight="bold" style={styles.salary}>
            {salary}
          </Text>
        </View>
        <GlassIcon name={mirrorChevron('chevron-forward', 'chevron-back')} size={16} color={GX.label3} />
      </PressRow>
    </GlassCard>
  );
});

const styles = StyleSheet.create({
  row: { minHeight: 76, paddingVertical: 10, paddingHorizontal: 14 },
  payslip: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6, marginTop: 4 },
  end: { alignItems: 'flex-end' },
  caption: { textTransform: 'uppercase', color: GX.label2 },
  salary: { fontVariant: ['tabular-nums'], color: GX.label },
  faint: { color: GX.label2 },
});
