import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';
import { SocialHomeScreen } from '@/features/social/home/SocialHomeScreen';

export default function SocialRoute() {
  const { tab } = useLocalSearchParams();
  return <SocialHomeScreen key={textOf(tab)} initialTab={textOf(tab)} />;
}
