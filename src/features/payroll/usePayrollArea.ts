import { useMemo } from 'react';

import { type EntryLinks, type HubOffer, item } from '@/core/feature/area';
import type { ViewContext } from '@/core/format/viewContext';

import { OWNER_PAYROLL_PATH } from './links';
import { useOpenedPayslipMonth } from './openedMonth';
import { useOwnerPayrollServed, usePayrollLinks } from './usePayrollLinks';

export function usePayrollHub(ctx: ViewContext): HubOffer {
  const payroll = usePayrollLinks();
  const openedMonth = useOpenedPayslipMonth();
  const target = useOwnerPayrollServed() ? OWNER_PAYROLL_PATH : null;
  return useMemo(() => {
    const month = item(ctx, {
      key: 'owner_payroll',
      icon: 'wallet',
      tone: 'green',
      title: 'payroll.owner.title',
      target,
    });
    return { payroll, openedMonth, rows: { hr_admin: month } };
  }, [ctx, payroll, openedMonth, target]);
}

export function usePayrollTodayLinks(): EntryLinks {
  const payroll = usePayrollLinks();
  return useMemo(() => ({ payroll }), [payroll]);
}
