/*
 * Joins the cached payroll page and the view model into the owner's home card, and renders nothing
 * while the model is null.
 */
import { useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';

import { usePayrollHome } from './data/usePayrollHome';
import { payrollHomeVM } from './model/homeVM';
import { PayrollHomeCard } from './parts/PayrollHomeCard';

export interface PayrollHomeProps {
  ctx: ViewContext;
  onOpen: (target: string) => void;
}

let shown = 0;

export function PayrollHome({ ctx, onOpen }: PayrollHomeProps) {
  // Kept in state, so the card's line does not change between renders.
  const [seed] = useState(() => shown++);
  const vm = payrollHomeVM(ctx, usePayrollHome(), null, seed);
  return vm && <PayrollHomeCard vm={vm} onOpen={onOpen} />;
}
