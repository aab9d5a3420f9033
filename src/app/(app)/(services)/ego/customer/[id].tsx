import { useLocalSearchParams } from 'expo-router';

import { EgoCustomerScreen } from '@/features/reports/feed/screens/EgoCustomerScreen';

export default function EgoCustomerRoute() {
  const { id = '', month = null } = useLocalSearchParams<{ id?: string; month?: string }>();
  return <EgoCustomerScreen key={id} id={id} month={month} />;
}
