import { useLocalSearchParams } from 'expo-router';

import { MonthStrongVisitsScreen } from '@/features/targets/month-rules/screens/MonthStrongVisitsScreen';

export default function StrongVisitsRoute() {
  const { employee_id: id, month, name } = useLocalSearchParams<Record<'employee_id' | 'month' | 'name', string>>();
  return <MonthStrongVisitsScreen employeeId={id ?? ''} month={month ?? ''} name={name ?? null} />;
}
