import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';

/** The route's parameters. An empty or a repeated one counts as missing. */
export function useParam(): (name: string) => string | null {
  const params = useLocalSearchParams();
  return (name) => textOf(params[name]) || null;
}
