import { type PoHomeCache, usePoSession } from './data/session';

/** Whether the employee's account is linked to the purchase-order side; null while that is not known. */
export const usePoLink = (): Pick<PoHomeCache, 'state'> | null => usePoSession().cache;
