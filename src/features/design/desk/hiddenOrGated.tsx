import { useEffect } from 'react';
import { View } from 'react-native';

import { useInView } from '@/core/feature/useInView';
import { useNav } from '@/core/feature/useNav';
import type { ReadView } from '@/core/sync/pull/readState';

/** A page that lies under another one waits: it would replace that one. */
export function LeaveTo({ path }: { readonly path: string }) {
  const { replace } = useNav();
  const isInView = useInView();
  useEffect(() => {
    if (isInView) replace(path);
  }, [isInView, replace, path]);
  return null;
}

/** What stands in place of a screen that may not be shown; null when it may. */
export function hiddenOrGated(
  { gated, isServed }: { gated: boolean; isServed: boolean },
  ...reads: Pick<ReadView, 'status'>[]
) {
  if (gated) return <View />;
  return isServed && !reads.some(({ status }) => status === 'hidden' || status === 'forbidden') ? null : (
    <LeaveTo path="/" />
  );
}
