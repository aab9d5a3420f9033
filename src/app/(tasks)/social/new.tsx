import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';
import { ComposeScreen } from '@/features/social/compose/ComposeScreen';

export default function NewSocialPostRoute() {
  const { date, brand } = useLocalSearchParams();
  return <ComposeScreen date={textOf(date)} brandId={textOf(brand)} />;
}
