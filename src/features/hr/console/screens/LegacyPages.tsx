/*
 * Picks the console screen that `show` names and gives it the ids from the route, with one `ways`
 * object built from `pathOf`.
 */
import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';

import { useWays } from '../../kit/useWays';
import type { HrPage } from '../../links';
import { EmployeePayrollScreen } from './EmployeePayrollScreen';
import { HrInboxScreen } from './HrInboxScreen';
import { PayrollRosterScreen } from './PayrollRosterScreen';
import { PayslipFormScreen } from './PayslipFormScreen';

export function LegacyPages({ show, pathOf }: { show: HrPage['show']; pathOf: (page: HrPage) => string }) {
  const { id, employee } = useLocalSearchParams();
  const ways = useWays(pathOf);
  if (show === 'payroll') return <PayrollRosterScreen ways={ways} />;
  if (show === 'employee') return <EmployeePayrollScreen id={textOf(id) ?? ''} ways={ways} />;
  // A missing `id` stays null here, since the form reads that as a new payslip; a missing
  // `employee` becomes an empty string.
  if (show === 'payslip') return <PayslipFormScreen employee={textOf(employee) ?? ''} id={textOf(id)} ways={ways} />;
  return <HrInboxScreen ways={ways} />;
}
