import { perState } from '../area';
import { CARDEVA, DERMALIN, idOf } from '../people';

/** Who may ask for designs in the country manager's name. The team's rules change it. */
export interface DesignPool {
  readonly manager: string;
  people: readonly { readonly employee_id: string; readonly brand_ids: readonly string[] }[];
  needs_approval: boolean;
  /** Of the studio's places on a day. */
  pool_share_pct: number;
}

export const designPoolOf = perState((): DesignPool => ({
  manager: idOf(1001),
  people: [{ employee_id: idOf(1025), brand_ids: [CARDEVA.id, DERMALIN.id] }],
  needs_approval: true,
  pool_share_pct: 34,
}));
