import { useMemo } from 'react';

import { grants, useBootstrapBody } from '@/core/feature/useBootstrapBody';

import { OWNER_PAYROLL_CAPABILITY, payrollLinks, type PayrollRights } from './links';

export const UPLOAD_MUTATION = 'document.upload';

export const payrollRights = (bootstrap: unknown): PayrollRights => ({
  payroll: grants(bootstrap, 'served_collections', 'payslips'),
  documents: grants(bootstrap, 'served_collections', 'documents'),
  upload: grants(bootstrap, 'supported_mutations', UPLOAD_MUTATION),
});

/** From the bootstrap alone, so they also stand while pay is locked. */
export function usePayrollLinks() {
  const { payroll, documents, upload } = payrollRights(useBootstrapBody());
  return useMemo(() => payrollLinks({ payroll, documents, upload }), [payroll, documents, upload]);
}

export const useOwnerPayrollServed = (): boolean =>
  grants(useBootstrapBody(), 'served_capabilities', OWNER_PAYROLL_CAPABILITY);
