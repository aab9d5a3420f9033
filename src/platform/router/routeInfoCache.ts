import { getRouteInfoFromState, type UrlObject } from 'expo-router/build/global-state/getRouteInfoFromState';

type State = NonNullable<Parameters<typeof getRouteInfoFromState>[0]>;

const known = new WeakMap<object, UrlObject>();
let last: { readonly text: string; readonly info: UrlObject } | null = null;

/**
 * Metro puts this in place of the router's own, which keeps every address that was opened for as long as the app runs:
 * the names in them would still be in memory when the phone has changed hands. Here it is only the last one.
 */
export function setCachedRouteInfo(state: object, info: UrlObject): void {
  known.set(state, info);
  last = { text: JSON.stringify(info), info };
}

/** The same object while the address stays the same, so that nothing is drawn anew. */
export function getCachedRouteInfo(state: State): UrlObject {
  const before = known.get(state);
  if (before) return before;
  const info = getRouteInfoFromState(state);
  const same = last?.text === JSON.stringify(info) ? last.info : info;
  setCachedRouteInfo(state, same);
  return same;
}

export const routeInfoSubscribers = new Set<() => void>();
export function routeInfoSubscribe(callback: () => void): () => void {
  routeInfoSubscribers.add(callback);
  return () => void routeInfoSubscribers.delete(callback);
}
