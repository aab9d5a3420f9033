import { useEffect, useEffectEvent, useMemo } from 'react';

import { isFiledAlready } from '../data/localRequests';
import { overtakenWithdrawals } from '../model/withdrawal';
import type { OpenSnapshot } from '../requestsSource';
import type { ServicesView } from '../useServices';

/**
 * Fetches the requests without waiting for the next pull, which may be a quarter of an hour away. When a page opens: the
 * inbox hears of a decision sooner, and leads here. And after answers that tell that the server knows more than the phone
 * without bringing it along: those to a withdrawal, and to a correction that came too late.
 */
export function useCatchUp({ refresh, pullQuietly }: ServicesView, { requests, local }: OpenSnapshot): void {
  const onOpen = useEffectEvent(pullQuietly);
  useEffect(() => onOpen(), []);

  const answers = useMemo(
    () => [...overtakenWithdrawals(requests, local), ...local.filter(isFiledAlready).map(({ id }) => id)].join(),
    [requests, local],
  );
  const fetchAgain = useEffectEvent(refresh);
  useEffect(() => {
    if (answers) fetchAgain();
  }, [answers]);
}
