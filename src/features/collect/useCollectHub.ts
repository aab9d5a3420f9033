import { useMemo } from 'react';

import { type HubOffer, item } from '@/core/feature/area';
import type { ViewContext } from '@/core/format/viewContext';

import { useCollectMe } from './data/useCollectMe';
import { COLLECT_DEBTS_PATH, COLLECT_PATH, COLLECT_TEAM_PATH } from './links';

export function useCollectHub(ctx: ViewContext): HubOffer {
  const me = useCollectMe().data;
  return useMemo(() => {
    const rows = [
      ...item(ctx, {
        key: 'collect',
        title: 'collect.title',
        icon: 'cash',
        tone: 'red',
        target: me?.has_own ? COLLECT_PATH : null,
      }),
      ...item(ctx, {
        key: 'collect_team',
        title: 'collect.team_title',
        icon: 'users',
        tone: 'blue',
        target: me?.team_count ? COLLECT_TEAM_PATH : null,
      }),
      ...item(ctx, {
        key: 'collect_debts',
        title: 'collect.debts_title',
        icon: 'wallet',
        tone: 'stone',
        target: me?.debts_view ? COLLECT_DEBTS_PATH : null,
      }),
    ];
    return { rows: { collect: rows } };
  }, [ctx, me]);
}
