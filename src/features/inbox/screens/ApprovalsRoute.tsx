import { useLocalSearchParams } from 'expo-router';

import { parseTypeChip } from '../model/approvalsListVM';
import { ApprovalsScreen } from './ApprovalsScreen';

/** "/approvals?type=leave" opens on that type, and each such link on a fresh list. */
export function ApprovalsRoute() {
  const { type } = useLocalSearchParams();
  return <ApprovalsScreen key={String(type)} type={parseTypeChip(type)} />;
}
