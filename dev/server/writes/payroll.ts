import type { AreaWrites } from './sample';

export const payroll: AreaWrites = {
  open: [
    'POST /payslips/:id/received',
    'POST /owner/payroll/adjust',
    'POST /owner/payroll/approve',
    'POST /owner/payroll/approve-group',
    'POST /owner/payroll/export',
  ],
};
