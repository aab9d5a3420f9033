import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';

import { AskHrScreen } from './AskHrScreen';

/** "/requests/hr?kind=other" opens on that kind, and "?edit=<row>" on a request that is still on the phone. */
export function AskHrRoute() {
  const { kind, edit } = useLocalSearchParams();
  const [wanted, row] = [textOf(kind), textOf(edit)];
  return <AskHrScreen key={`${wanted}|${row}`} kind={wanted} edit={row} />;
}
