import { payrollWrites } from '@/features/payroll/owner/data/payrollWrites';
import { receiptWrite } from '@/features/payroll/payslips/data/receiptWrite';

import { approvalsOf, ownerPage } from '../payroll/ownerPage';
import { entryOf } from '../payroll/pay';
import { correctPayslip, payslipsFor } from '../payroll/payslips';
import { idOf, personOf } from '../people';
import { monthAt } from '../sampleTime';
import type { AreaWrites } from './sample';

const [OWNER, SARA] = [1000, 1003];

export const payroll: AreaWrites = {
  samples: {
    'POST /payslips/:id/received': {
      who: SARA,
      make(_, state) {
        const newest = () => payslipsFor(state, personOf(state, SARA))[0]!;
        const { id } = newest();
        correctPayslip(state, id); // it has to be confirmed anew
        const write = receiptWrite(id, async () => 'ok');
        const shown = async () => [newest().received_at !== null];
        return { first: write, corrected: write, shown, words: [true, true] };
      },
    },
    'POST /owner/payroll/adjust': {
      who: OWNER,
      make(_, state) {
        const month = monthAt(state);
        const entry = entryOf(state, personOf(state, SARA), month);
        entry.adjustment = null;
        const deduct = (amount: number) =>
          payrollWrites.adjust(month, idOf(SARA), { kind: 'deduct', amount, reason: 'Late' });
        const shown = async () => [entry.adjustment?.amount];
        return { first: deduct(5000), corrected: deduct(50_000), shown, words: [5000, 50_000] };
      },
    },
    'POST /owner/payroll/approve-group': {
      who: OWNER,
      make(_, state) {
        const month = monthAt(state);
        approvalsOf(state).delete(`${month}/karkh`);
        const group = () =>
          ownerPage(state, personOf(state, OWNER), month).group_approvals.find(({ group_id: id }) => id === 'karkh')!;
        const write = payrollWrites.approveGroup(month, 'karkh', group().fingerprint);
        return { first: write, corrected: write, shown: async () => [group().status], words: ['approved', 'approved'] };
      },
    },
    'POST /owner/payroll/approve': {
      who: OWNER,
      make(_, state) {
        const month = monthAt(state);
        approvalsOf(state).delete(month);
        const page = () => ownerPage(state, personOf(state, OWNER), month);
        const write = payrollWrites.approve(month, page().fingerprint);
        const shown = async () => [page().approval.status];
        return { first: write, corrected: write, shown, words: ['approved', 'approved'] };
      },
    },
  },
  others: { 'POST /owner/payroll/export': 'reads' },
};
