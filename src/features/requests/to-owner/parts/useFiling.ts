import { useState } from 'react';

import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { recordOf } from '@/core/feature/parse';
import { useNav } from '@/core/feature/useNav';

import { text } from '../../data/readers';
import { RQ_PATH } from '../rqPaths';
import { useSubmit } from './useSubmit';

/** Files a new request, and puts its page in the place of the form. */
export function useFiling(pageOf: (id: string) => string) {
  const nav = useNav();
  const { send, busy, notice } = useSubmit();
  const [isFiled, setIsFiled] = useState(false);
  const [earlierId, setEarlierId] = useState<string | null>(null);

  async function file<Body extends object>(request: OnlineWrite<Body>): Promise<void> {
    const end = await send(request);
    const id = end && 'answer' in end ? text(recordOf(end.answer)['id']) : null;
    setEarlierId(end?.kind === 'earlier' ? id : null);
    if (end?.kind !== 'done') return;
    setIsFiled(true);
    nav.replace(id ? pageOf(id) : RQ_PATH);
  }
  return {
    file: <Body extends object>(request: OnlineWrite<Body>): void => void file(request),
    busy: busy || isFiled,
    notice,
    /** Opens the request that the notice speaks of, and leaves the form as it is. */
    view: notice !== null && earlierId ? () => nav.open(pageOf(earlierId)) : null,
  };
}
