import { useLocalSearchParams } from 'expo-router';
import type { ComponentType } from 'react';

import { useT } from '@/core/lang/useT';

import { refreshPoHome, usePoHomeSync } from '../data/homeSync';
import { usePoSession } from '../data/session';
import { NoData, PoFrame } from '../kit/PoFrame';
import { ConnectScreen } from './ConnectScreen';

/** While it is not known whether the account is linked. */
export function HomePending() {
  const { homeFailure } = usePoSession();
  return (
    <NoData
      read={{
        state: homeFailure ? 'error' : 'loading',
        error: homeFailure?.error,
        refresh: () => void refreshPoHome(true),
      }}
    />
  );
}

/** The route of a page that needs a linked account. The page gets the address's parameters, and starts anew with other ones. */
export const linkedRoute = (Screen: ComponentType<Partial<Record<'id' | 'po' | 'n' | 'q' | 'file', string>>>) =>
  function LinkedRoute() {
    const t = useT();
    const isAsked = usePoHomeSync();
    const { cache } = usePoSession();
    const params = Object.fromEntries(
      Object.entries(useLocalSearchParams()).map(([name, value]) => [name, [value].flat()[0]]),
    );
    const { id, po, n, q, file } = params;
    if (cache?.state === 'linked')
      return <Screen key={[cache.home.user_id, id, po, n, q].join()} {...{ id, po, n, q, file }} />;
    if (cache || !isAsked) return <ConnectScreen />;
    return (
      <PoFrame title={t('po.title')}>
        <HomePending />
      </PoFrame>
    );
  };
