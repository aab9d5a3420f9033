import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';

import { useWays } from '../kit/useWays';
import type { HrPage } from '../links';
import { EmployeePayrollScreen } from './screens/EmployeePayrollScreen';
import { HrInboxScreen } from './screens/HrInboxScreen';
import { PayrollRosterScreen } from './screens/PayrollRosterScreen';
import { PayslipFormScreen } from './screens/PayslipFormScreen';

export function LegacyPages({ show, pathOf }: { show: HrPage['show']; pathOf: (page: HrPage) => string }) {
  const { id, employee } = useLocalSearchParams();
  const ways = useWays(pathOf);
  if (show === 'payroll') return <PayrollRosterScreen ways={ways} />;
  if (show === 'employee') return <EmployeePayrollScreen id={textOf(id) ?? ''} ways={ways} />;
  if (show === 'payslip') return <PayslipFormScreen employee={textOf(employee) ?? ''} id={textOf(id)} ways={ways} />;
  return <HrInboxScreen ways={ways} />;
}
