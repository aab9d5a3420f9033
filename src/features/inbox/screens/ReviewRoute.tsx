import { useLocalSearchParams } from 'expo-router';

import { ReviewScreen } from './ReviewScreen';

const textOf = (parameter: string | string[] | undefined): string => [parameter].flat()[0] ?? '';

/** Each request has a screen of its own, also when one follows the other. */
export function ReviewRoute() {
  const { type, id } = useLocalSearchParams<{ type?: string; id?: string }>();
  const [wantedType, wantedId] = [textOf(type), textOf(id)];
  return <ReviewScreen key={`${wantedType}:${wantedId}`} type={wantedType} id={wantedId} />;
}
