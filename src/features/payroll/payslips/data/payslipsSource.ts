/*
 * Supplies the payslip list from what sync has put in the vault, together with the time of the
 * last pull. The rights choose the collection, and the raw items are then checked, reduced to
 * `PayslipItem` and sorted.
 */
import { lastValue } from '@/core/feature/lastValue';
import { numberOf, recordOf, textOf } from '@/core/feature/parse';
import { createSnapshotSource } from '@/core/feature/snapshotSource';
import { useSnapshot } from '@/core/feature/useSnapshot';
import type { VaultItem } from '@/core/storage/vaultItems';

import { enclavePorts } from '../../enclave/enclavePorts';
import { isMonth } from '../../links';
import { payrollRights } from '../../usePayrollLinks';

/** What sync knows of a payslip: never an amount. */
export interface PayslipItem {
  readonly id: string;
  readonly period: string;
  readonly revision: number | null;
  readonly isVoid: boolean;
  readonly receivedAt: string | null;
}

/**
 * Items without a proper month are dropped before sorting, so the date comparison never has to
 * deal with NaN. May comes before April of the same year.
 */
const newestFirst = lastValue((items: readonly VaultItem[]): readonly PayslipItem[] =>
  items
    .flatMap(({ id, data }) => {
      const { period, revision, void: isVoid, received_at: at } = recordOf(data);
      if (!isMonth(period)) return [];
      return { id, period, revision: numberOf(revision), isVoid: isVoid === true, receivedAt: textOf(at) };
    })
    .toSorted((a, b) => Date.parse(b.period) - Date.parse(a.period)),
);

const payslipsSource = createSnapshotSource(enclavePorts, {
  parse: payrollRights,
  // Without the payroll right no collection is named.
  collections: ({ payroll }) => (payroll ? ['payslips'] : []),
  lists: (_rights, owner) => ({
    payslips: newestFirst(enclavePorts.listVaultItems('payslips', owner)),
    receivedAt: enclavePorts.lastPulledAt('payslips'),
  }),
  pullMustWork: true,
});

export const usePayslips = () => useSnapshot('payslips', payslipsSource, null);
