import { linkToRef, type PushLinks } from '@/core/nav/links';

export const OWNER_PAYROLL_PATH = '/owner/payroll';
export const OWNER_PAYROLL_CAPABILITY = 'owner.payroll';

export const payrollPushLinks: PushLinks = {
  'payslip.ready': linkToRef('payslip', '/payroll'),
  'document.added': linkToRef('document', '/documents'),
  'payroll.ready': (_push, _ref, { serves }) => (serves(OWNER_PAYROLL_CAPABILITY) ? OWNER_PAYROLL_PATH : null),
};
