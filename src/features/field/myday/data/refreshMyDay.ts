import { queryClient } from '@/core/storage/queryCache';

import { AREA_REQUESTS_KEY, CLIENT_CHANGES_KEY, NEARBY_KEY } from '../../clientbook/clientKeys';
import { realFieldSource } from '../../reading/fieldSource';
import { pullFlags } from '../../useFlagStore';
import { MY_DAY_KEYS } from '../../workday/myDayKeys';

/** The collector's day, which the route puts into the screen. */
const OWN_DAY_KEY = ['collect'];
const ROOTS = [MY_DAY_KEYS.plan, MY_DAY_KEYS.team, CLIENT_CHANGES_KEY, AREA_REQUESTS_KEY, NEARBY_KEY, OWN_DAY_KEY];

/** By the roots of the keys: the plan on show is that of a position. What is not on show is read when it next is. */
export async function refreshMyDay(): Promise<void> {
  realFieldSource.touch();
  await Promise.allSettled([pullFlags(), ...ROOTS.map((queryKey) => queryClient.invalidateQueries({ queryKey }))]);
}
