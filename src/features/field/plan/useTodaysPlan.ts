import { useNow } from '@/core/feature/useNow';

import { localDateStr } from '../base/localDays';
import { usePlannedVisits } from './data/usePlannedVisits';

/** Today's entries, as the server has them too: a visit marks those that the phone has, and nobody is planned twice. */
export function useTodaysPlan() {
  const today = localDateStr(new Date(useNow()));
  return usePlannedVisits(today, today);
}
