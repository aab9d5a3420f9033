import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';

import { useNav } from '@/core/feature/useNav';
import { cryptoUuid } from '@/core/storage/randomValues';

import { rqPath } from '../reads';
import { RQ_PATH } from '../rqPaths';
import { useSubmit } from './useSubmit';

/** Files a new request once, however often it is sent, and puts its page in the place of the form. */
export function useFiling(kind: 'fms' | 'inc' | 'conf', pageOf: (id: string) => string) {
  const nav = useNav();
  const [clientRef] = useState(cryptoUuid);
  const { submit, busy, sentId, errorKey } = useSubmit();
  // only while the form is in front: on a slow line the employee may have gone on to another page
  useFocusEffect(
    useCallback(() => {
      if (sentId !== null) nav.replace(sentId ? pageOf(sentId) : RQ_PATH);
    }, [nav, pageOf, sentId]),
  );
  const file = (bodyOf: (clientRef: string) => unknown) => void submit(rqPath(kind), bodyOf(clientRef));
  return { file, busy: busy || sentId !== null, errorKey };
}
