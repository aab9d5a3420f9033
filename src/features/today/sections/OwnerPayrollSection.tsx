import { PayrollHomeSection } from '@/features/payroll/PayrollHomeSection';

import { useTodayEnv } from '../data/todayEnv';
import type { SectionProps } from './sectionProps';

export function OwnerPayrollSection({ view: { ctx, act } }: SectionProps) {
  return <PayrollHomeSection ctx={ctx} enabled={useTodayEnv() === null} onOpen={act.open} />;
}
