/**
 * Decides whether a route shows its older screen, its children or neither, asking about the
 * session first.
 */
export const SALES_FALLBACK = '/';

export const isLegacySession = (kind: string | null | undefined): boolean => kind === 'legacy';

export function salesRouteDecision(kind: string | null | undefined, allowed: boolean, hasChildren = true) {
  if (isLegacySession(kind)) return 'legacy';
  return allowed && hasChildren ? 'bff' : 'fallback';
}
