/*
 * Shows one employee's pay as a list: the base salary first, then a button for a new payslip, then
 * a card for each payslip in the order the read gives them. Title and rows come from the same
 * read, and moves to other pages go through `ways`, so no address is spelled out here.
 */
import { useCallback } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { isolate } from '@/core/format/bidi';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import type { Ways } from '../../kit/useWays';
import type { HrPage } from '../../links';
import { useHrEmployee } from '../data/hrConsole';
import type { Payslip } from '../data/hrParse';
import { BaseSalaryCard } from '../parts/BaseSalaryCard';
import { ConsolePage } from '../parts/ConsolePage';
import { PayslipCard } from '../parts/PayslipCard';

/** An employee's base salary and payslips. */
export function EmployeePayrollScreen({ id, ways }: { id: string; ways: Ways<HrPage> }) {
  const ctx = useCtx(useNow());
  const read = useHrEmployee(id);
  // Stays the same function while `ways` and `id` do, so the payslip cards share one handler. It
  // passes the payslip's id as well as the employee's; the button for a new payslip leaves the
  // former out.
  const edit = useCallback(
    (payslip: Payslip) => ways.open({ show: 'payslip', id: payslip.id, employee: id }),
    [ways, id],
  );
  // The `key` on the salary card mounts a fresh one when `id` changes, so nothing typed for one
  // employee carries over to the next.
  return (
    <ConsolePage
      ctx={ctx}
      title={read.data ? isolate(read.data.full_name) : ctx.t('hr.payroll')}
      onBack={ways.back}
      read={read}
      rows={({ base_salary: salary, base_currency: currency, payslips }) => [
        {
          key: 'salary',
          node: <BaseSalaryCard key={id} ctx={ctx} id={id} baseSalary={salary} baseCurrency={currency} />,
        },
        {
          key: 'new',
          node: (
            <GlassCta
              dark
              icon="add-circle-outline"
              label={ctx.t('hr.payslipNew')}
              onPress={() => ways.open({ show: 'payslip', employee: id })}
            />
          ),
        },
        ...payslips.map((payslip) => ({
          key: payslip.id,
          node: <PayslipCard ctx={ctx} payslip={payslip} onEdit={edit} />,
        })),
      ]}
    />
  );
}
