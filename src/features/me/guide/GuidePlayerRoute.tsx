import { useLocalSearchParams } from 'expo-router';

import { GuidePlayerScreen } from './GuidePlayerScreen';

export function GuidePlayerRoute() {
  const { n } = useLocalSearchParams<{ n: string }>();
  return <GuidePlayerScreen n={Number(n)} />;
}
