/*
 * Lists employees with a search field above them; tapping a row opens that employee's payroll
 * page. The search text is part of the read, so the filtering is not done on this screen.
 */
import { useCallback, useState } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { SearchField } from '@/ui/form/SearchField';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { EmptyState } from '@/ui/read/EmptyState';

import type { Ways } from '../../kit/useWays';
import type { HrPage } from '../../links';
import { useHrEmployees } from '../data/hrConsole';
import { ConsolePage } from '../parts/ConsolePage';
import { EmployeeRow } from '../parts/EmployeeRow';

/** Everybody's base salary, and how far the latest payslip is. */
export function PayrollRosterScreen({ ways }: { ways: Ways<HrPage> }) {
  const ctx = useCtx(useNow());
  const { t } = ctx;
  const [typed, setTyped] = useState('');
  // The field shows `typed` at once, while the read gets the debounced text and so does not change
  // with each key. Trimming comes first: " ali " searches for "ali", and spaces alone count as no
  // search.
  const read = useHrEmployees(useDebouncedValue(typed.trim()));
  const show = useCallback((id: string) => ways.open({ show: 'employee', id }), [ways]);
  return (
    <ConsolePage
      ctx={ctx}
      title={t('hr.payroll')}
      onBack={ways.back}
      read={read}
      rows={(employees) =>
        employees.length > 0
          ? employees.map((row) => ({ key: row.id, node: <EmployeeRow ctx={ctx} row={row} onPress={show} /> }))
          : [{ key: 'none', node: <EmptyState icon="users" tone="stone" title={t('hr.payrollNobody')} /> }]
      }
    >
      <SearchField placeholder={t('hr.payrollSearch')} value={typed} onChange={setTyped} />
    </ConsolePage>
  );
}
