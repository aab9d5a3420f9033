import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';

import { RequestDetailScreen } from './RequestDetailScreen';

export function RequestDetailRoute() {
  const id = textOf(useLocalSearchParams()['id']) ?? '';
  return <RequestDetailScreen key={id} id={id} />;
}
