import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';

import { LeaveFormScreen } from './LeaveFormScreen';

/** "/leave/new?kind=sick" opens on that kind, and "?edit=<row>" on a leave that is still on the phone. */
export function LeaveFormRoute() {
  const { kind, edit } = useLocalSearchParams();
  const [wanted, row] = [textOf(kind), textOf(edit)];
  return <LeaveFormScreen key={`${wanted}|${row}`} kind={wanted} edit={row} />;
}
