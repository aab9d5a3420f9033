import type { Translate } from '@/core/lang/i18n';
import { Tint } from '@/ui/looks/glass/Tint';

const NONE = { tone: 'gray', label: 'hr.payrollNoPayslip' } as const;
const PUBLISHED = { tone: 'green', label: 'hr.payslipPublished' } as const;
const DRAFT = { tone: 'amber', label: 'hr.payslipDraft' } as const;

/** Of a payslip, or of an employee without one. */
export function statusOf(status: string | null | undefined) {
  if (status === null || status === undefined) return NONE;
  return status === 'published' ? PUBLISHED : DRAFT;
}

export function StatusChip({ t, status }: { t: Translate; status: string | null | undefined }) {
  const { tone, label } = statusOf(status);
  return <Tint tone={tone} label={t(label)} />;
}
