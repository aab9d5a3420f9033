import { useEffect, useEffectEvent, useMemo, useRef } from 'react';

import { isFiledAlready, type LocalRequestRow } from '../data/localRequests';
import { overtakenWithdrawals } from '../model/withdrawal';
import type { OpenSnapshot } from '../requestsSource';
import type { ServicesView } from '../useServices';

/** The server has taken it since it last told the balances. */
const isUncounted = ({ status, updatedAt }: LocalRequestRow, toldAt: string | null): boolean =>
  status === 'done' && toldAt !== null && Date.parse(updatedAt) > Date.parse(toldAt);

/**
 * Fetches the requests without waiting for the next pull, which may be a quarter of an hour away. When a page opens: the
 * inbox hears of a decision sooner, and leads here. And after answers that tell that the server knows more than the phone
 * without bringing it along: those to a withdrawal, to a correction that came too late, and to any request, which changes
 * the balances.
 */
export function useCatchUp(
  { refresh, pullQuietly }: ServicesView,
  { requests, local, receivedAt }: OpenSnapshot,
): void {
  const onOpen = useEffectEvent(pullQuietly);
  useEffect(() => onOpen(), []);

  const answers = useMemo(
    () =>
      [
        ...overtakenWithdrawals(requests, local),
        ...local.filter((row) => isFiledAlready(row) || isUncounted(row, receivedAt)).map(({ id }) => id),
      ].join(),
    [requests, local, receivedAt],
  );
  const fetchAgain = useEffectEvent(refresh);
  useEffect(() => {
    if (answers) fetchAgain();
  }, [answers]);

  // a pull brings a decision, but not the balance that it changes
  const decisions = useMemo(() => requests.map(({ id, status }) => `${id} ${status}`).join(), [requests]);
  const known = useRef(decisions);
  useEffect(() => {
    if (decisions !== known.current) fetchAgain();
    known.current = decisions;
  }, [decisions]);
}
