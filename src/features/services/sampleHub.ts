import * as formatEn from '@/core/format/texts.en';
import { lendTexts } from '@/core/lang/lendTexts';
import * as approvalsEn from '@/features/inbox/approvalTexts.en';
import * as inboxEn from '@/features/inbox/texts.en';
import * as meEn from '@/features/me/texts.en';
import * as ownEn from '@/features/requests/ownTexts.en';
import * as rqEn from '@/features/requests/rqTexts.en';
import * as todayEn from '@/features/today/texts.en';
import * as uiEn from '@/ui/texts.en';

import type { Area } from './area';
import * as servicesEn from './texts.en';

/** Tests: the words of the tab, which are English in both languages. */
export function lendHubTexts(): () => void {
  const parts = [formatEn, uiEn, approvalsEn, inboxEn, meEn, ownEn, rqEn, todayEn, servicesEn];
  const en = Object.assign({}, ...parts.map((part) => part.en));
  return lendTexts({ en, ar: en });
}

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
} satisfies Area;
