import type { HubOffer } from '@/core/feature/area';
import { lendTexts, textsOf } from '@/core/lang/testing/lendTexts';

/** Tests: the words of the tab, which are English in both languages. */
export const lendHubTexts = (): (() => void) => lendTexts({ en: textsOf('en'), ar: textsOf('en') });

/** Tests: a representative's bootstrap, with April's payslip. */
export const sampleBody = (employee: object = {}, today: object = {}, waiting = 0) => ({
  employee: {
    employee_id: '1',
    employee_code: 'T-1',
    name: { en: 'Sara Hassan' },
    job_title: { en: 'Pharmacist' },
    role_code: 'medical_rep',
    photo_v: null,
    ...employee,
  },
  today: { payslip_ready: { period: '2026-04', payslip_id: '7' }, ...today },
  counts: { approvals_waiting: waiting },
  supported_mutations: ['leave.create', 'hr_request.create'],
});

export const PAYROLL = {
  payroll: { payslips: '/payroll', documents: '/documents', payslip: (id) => (id ? `/payroll/${id}` : null) },
  people: { card: '/card', directory: '/directory' },
} satisfies HubOffer;
