import type { PropsWithChildren } from 'react';

import { useEntitlement } from '@/core/session/entitlements';

/** A section for people with the "crm" entitlement; the others do not learn that there is one. */
export function CrmOnly({ children }: PropsWithChildren) {
  return useEntitlement('crm') ? children : null;
}
