import { useLocalSearchParams } from 'expo-router';

/** A parameter of the route, or "". An address that somebody typed may name one twice. */
export function useRouteParams(): (name: string) => string {
  const params = useLocalSearchParams();
  return (name) => [params[name]].flat()[0] ?? '';
}
