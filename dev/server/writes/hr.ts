import type { AreaWrites } from './sample';

export const hr: AreaWrites = {
  open: [
    'POST /functions/v1/app-hr/decide',
    'POST /functions/v1/app-hr/employees/:id/salary',
    'POST /functions/v1/app-hr/payslips',
    'POST /functions/v1/app-hr/payslips/:id',
    'POST /functions/v1/app-hr/payslips/:id/publish',
    'POST /functions/v1/app-hr/payslips/:id/delete',
    'POST /functions/v1/app-auth/admin/create-rep',
    'POST /functions/v1/app-auth/admin/reset-password',
    'table /rest/v1/reps',
    'table /rest/v1/app_roles',
  ],
};
