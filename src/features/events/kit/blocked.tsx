import { Redirect } from 'expo-router';
import type { ReactElement } from 'react';

import type { ReadView } from '@/core/sync/pull/readState';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';

/**
 * What stands in place of a screen that may not be shown, or false. `isAllowed` is undefined while nobody can tell; `list`
 * is where a record that is gone leads.
 */
export function blocked(
  isAllowed: boolean | undefined,
  reads: readonly ReadView[] = [],
  list?: string,
): ReactElement | false {
  if (isAllowed === undefined) return <></>;
  const has = (status: ReadView['status']) => reads.some((read) => read.status === status);
  if (!isAllowed || has('hidden') || has('forbidden')) return <LeaveHome />;
  return list !== undefined && has('not_found') && <Redirect href={list} />;
}
