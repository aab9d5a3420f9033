import { useAuthStore } from '@/core/session/sessionStore';

import type { BonusRequest } from './bonusRecords';

const PROOFS = new Map([
  ['approved', 'deliver'],
  ['delivered', 'receive'],
] as const);

/** What the employee may do with a request as it stands. */
export function useBonusSteps({ status, requested_by: filer }: Pick<BonusRequest, 'status' | 'requested_by'>) {
  const { user, permissions } = useAuthStore();
  const isFiler = user !== null && [user.id, String(user.tg_user_id)].includes(filer);
  const proof = (PROOFS as ReadonlyMap<string, 'deliver' | 'receive'>).get(status) ?? null;
  return {
    mayDecide: status === 'pending' && permissions?.bonus_approve === true,
    proof: isFiler || permissions?.bonus_edit ? proof : null,
  };
}
