import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';
import { CollectionFormScreen } from '@/features/social/stories/CollectionFormScreen';

export default function NewCollectionRoute() {
  const { brand } = useLocalSearchParams();
  return <CollectionFormScreen brandId={textOf(brand)} />;
}
