import { OWNER_PAYROLL_CAPABILITY, PAYROLL_READY_KIND } from '@/features/payroll/links';

import type { Area } from '../area';
import { notify } from '../inbox/notify';
import { idOf, isOwner, personOf, type Who } from '../people';
import { signaturesOf } from '../requests/signature';
import { momentAt, monthAt } from '../sampleTime';
import { seedDocuments, uploadDocument } from './documents';
import { approvalsOf } from './ownerPage';
import { monthLabel, ownerRoutes } from './ownerRoutes';
import { baseSalaryOf, entryOf } from './pay';
import { correctPayslip, payslipRoutes, payslipsFor, seedPayslips } from './payslips';

/** Payslips and papers of the employees, and the month that the owner approves. */
export const payrollArea: Area = {
  name: 'payroll',
  routes: [...payslipRoutes, ...ownerRoutes],
  mutations: { 'document.upload': uploadDocument },
  collections: (person) => (baseSalaryOf(person) === null ? ['documents'] : ['documents', 'payslips']),
  capabilities: (person) => (isOwner(person) ? [OWNER_PAYROLL_CAPABILITY] : []),
  bootstrap(person, state) {
    const [slip] = payslipsFor(state, person);
    const ready = slip ? { period: slip.period, issued_at: slip.issued_at, payslip_id: slip.id } : null;
    return { today: { payslip_ready: ready } };
  },
  seed(state) {
    seedDocuments(state);
    seedPayslips(state);
    const notice = { kind: PAYROLL_READY_KIND, category: 'payroll', params: { month: monthLabel(monthAt(state)) } };
    notify(state, idOf(1000), notice, momentAt(state, -1, '11:30'));
  },
  controls: {
    /** `{id}`: HR corrects a published payslip. */
    correct: (state, { id }) => correctPayslip(state, String(id)),
    /** `{employee}`: HR adds a bonus in the open month. */
    change(state, { employee = 1003 }) {
      approvalsOf(state); // the samples' approvals are of the figures before any change
      entryOf(state, personOf(state, employee as Who), monthAt(state)).bonus += 25_000;
    },
    /** `{saved}`: whether the owner has a signature. */
    signature(state, { saved }) {
      const [signatures, id] = [signaturesOf(state), idOf(1000)];
      const signature = signatures.get(id) ?? signatures.get('aside');
      signatures.delete(id);
      if (signature) signatures.set(saved ? id : 'aside', signature);
    },
  },
};
