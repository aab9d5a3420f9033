import { useLocalSearchParams } from 'expo-router';

import { KpiTeamScreen } from '@/features/targets/kpi/screens/KpiTeamScreen';

export default function TeamRoute() {
  const { team } = useLocalSearchParams<{ team?: string | string[] }>();
  return <KpiTeamScreen initialTeam={typeof team === 'string' && team ? team : null} />;
}
