import { roleFromCode } from '@/core/session/cardUser';
import type { AppRole } from '@/core/session/cardUser';
import { useEntitlement } from '@/core/session/entitlements';
import { isNonFieldStaff, makesCalls } from '@/core/session/roles';
import { useAuthStore } from '@/core/session/sessionStore';

/** Where people go who have opened an area that is not for them. */
export const FIELD_ROUTE_FALLBACK_HREF = '/';
export const CRM_FALLBACK_HREF = '/';

export const fieldRouteRedirect = (role: AppRole | null | undefined): typeof FIELD_ROUTE_FALLBACK_HREF | null =>
  isNonFieldStaff(role) ? FIELD_ROUTE_FALLBACK_HREF : null;

export const crmRouteRedirect = (entitled: unknown): typeof CRM_FALLBACK_HREF | null =>
  entitled === true ? null : CRM_FALLBACK_HREF;

/** Whether a list of services shows the rows for field work to somebody whom HR knows by this role. */
export function hubShowsFieldRows(roleCode: unknown): boolean {
  if (typeof roleCode !== 'string' || !roleCode.trim()) return true;
  const role = roleFromCode(roleCode);
  return makesCalls(role) || fieldRouteRedirect(role) === null;
}

/** Null for people who may see the field screens: the server can open them to any role. */
export function useFieldRedirect(): typeof FIELD_ROUTE_FALLBACK_HREF | null {
  const role = useAuthStore(({ user }) => user?.role);
  return useEntitlement('crm') ? null : fieldRouteRedirect(role);
}

export const useCrmRedirect = (): typeof CRM_FALLBACK_HREF | null => crmRouteRedirect(useEntitlement('crm'));
