import { payrollVM } from '../model/payrollVM';
import { SealedPayroll } from '../parts/SealedPayroll';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function PayrollSection({ view: { ctx, data, links, act }, size = 'compact' }: SectionProps) {
  const { payslip } = data;
  if (!payslip) return null;
  const route = links.payslip(payslip.payslip_id);
  const vm = payrollVM(ctx, payslip, size, route);
  return (
    <SectionFrame title={vm.header}>
      <SealedPayroll vm={vm} size={size} onView={route ? () => act.openPayslip(route) : undefined} />
    </SectionFrame>
  );
}
