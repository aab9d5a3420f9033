import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';

import { ClaimScreen } from './ClaimScreen';

/** "/requests/claim?edit=<row>" opens an expense that is still on the phone. */
export function ClaimRoute() {
  const edit = textOf(useLocalSearchParams()['edit']);
  return <ClaimScreen key={edit} edit={edit} />;
}
