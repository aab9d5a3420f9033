import { PayrollHome, type PayrollHomeProps } from './owner/PayrollHome';
import { useOwnerPayrollServed } from './usePayrollLinks';

/** The month that waits for the owner, on Today. Without the right not even its offline copy is read. */
export function PayrollHomeSection({ enabled, ...card }: PayrollHomeProps & { enabled: boolean }) {
  return useOwnerPayrollServed() && enabled ? <PayrollHome {...card} /> : null;
}
