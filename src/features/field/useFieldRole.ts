import { useMemo } from 'react';

import { useQueryRead } from '@/core/feature/useQueryRead';
import { useEntitlement } from '@/core/session/entitlements';
import { makesCalls } from '@/core/session/roles';
import { useAuthStore } from '@/core/session/sessionStore';
import { storage } from '@/core/storage/storage';

import { crmBff } from './base/crmBff';
import { MY_DAY_KEYS } from './workday/myDayKeys';

/** What somebody does in the field. */
export interface FieldRole {
  readonly is_field: boolean;
  readonly manages_team: boolean;
  readonly level?: string;
}

const FRESH_MS = 6 * 3_600_000;
const KEPT_MS = 24 * 3_600_000;

const keyOf = (employeeId: string) => `field.role.v1.${employeeId}`;

function readRole(employeeId: string): FieldRole | undefined {
  try {
    const role = JSON.parse(storage.getString(keyOf(employeeId)) ?? 'null') as FieldRole | null;
    return typeof role?.is_field === 'boolean' && typeof role.manages_team === 'boolean' ? role : undefined;
  } catch {
    return undefined;
  }
}

async function fetchRole(employeeId: string): Promise<FieldRole | null> {
  const body = await crmBff('/field/day');
  const role = (body as { role?: FieldRole | null } | null)?.role ?? null;
  try {
    if (role) storage.set(keyOf(employeeId), JSON.stringify(role));
  } catch {
    // the next start asks again
  }
  return role;
}

/** `showTab`: whether My Day is for the employee. */
export function useFieldRole(): { role: FieldRole | null; showTab: boolean } {
  const user = useAuthStore(({ user: signedIn }) => signedIn);
  const isEntitled = useEntitlement('crm');
  const id = user?.id ?? '';
  const stored = useMemo(() => readRole(id), [id]);
  const { data: role = stored ?? null } = useQueryRead(
    {
      queryKey: [...MY_DAY_KEYS.role, id],
      queryFn: () => fetchRole(id),
      enabled: isEntitled && id !== '',
      staleTime: FRESH_MS,
      gcTime: KEPT_MS,
    },
    { isShown: () => false },
  );
  const worksOutside = role ? role.is_field || role.manages_team : makesCalls(user?.role);
  return { role, showTab: isEntitled && worksOutside };
}
