import { Redirect, useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useGate } from '@/core/feature/useGate';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { FlatChipRow } from '@/ui/form/FlatChipRow';
import { TitleBar } from '@/ui/page/TitleBar';
import { Frame } from '@/ui/read/Frame';

import { isMonth } from '../../links';
import { useOwnerPayrollServed } from '../../usePayrollLinks';
import type { PayrollPage } from '../data/payrollPage';
import { monthLabel } from '../model/monthVM';
import { MonthPage } from './MonthPage';

export function OwnerPayrollRoute() {
  const { month } = useLocalSearchParams<{ month?: string }>();
  const isOpen = useGate() === 'open';
  const isServed = useOwnerPayrollServed();
  // behind the lock the right cannot be read: a half-typed adjustment stays, and the protected layout hides it
  const [wasServed, setWasServed] = useState(false);
  if (isOpen && isServed !== wasServed) setWasServed(isServed);
  if (isOpen && !isServed) return <Redirect href="/" />;
  return wasServed ? <OwnerPayrollScreen key={month} first={isMonth(month) ? month : null} /> : null;
}

function OwnerPayrollScreen({ first }: { first: string | null }) {
  const ctx = useCtx(useNow());
  const nav = useNav();
  const [month, setMonth] = useState(first);
  // the months stay on offer while another one loads, or fails to
  const [last, setLast] = useState<PayrollPage | null>(null);
  const chosen = month ?? last?.month;
  const chips = (last?.months ?? []).map((key) => ({ key, label: monthLabel(key), selected: key === chosen }));
  return (
    <Frame>
      <View style={{ paddingHorizontal: 16 }}>
        <TitleBar title={ctx.t('payroll.owner.title')} onBack={() => nav.back()} backLabel={ctx.t('common.back')} />
        {chips.length > 1 && <FlatChipRow chips={chips} onSelect={(key) => key !== chosen && setMonth(key)} />}
      </View>
      <MonthPage key={month} ctx={ctx} month={month} onPage={setLast} />
    </Frame>
  );
}
