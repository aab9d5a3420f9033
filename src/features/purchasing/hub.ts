/*
 * Builds the purchasing row of a hub, which either leads to today's work or offers to connect the
 * account. The hook gathers the cached link state, the rights and the Today read, and poHubRows
 * picks the row from them, with poHubMeta wording its counts.
 */
import { useMemo } from 'react';

import { type HubOffer, type HubRow, item } from '@/core/feature/area';
import { bootEmployee } from '@/core/feature/bootEmployee';
import { recordOf } from '@/core/feature/parse';
import { useBootstrapBody } from '@/core/feature/useBootstrapBody';
import type { ViewContext } from '@/core/format/viewContext';
import { useEntitlement } from '@/core/session/entitlements';
import { useAuthStore } from '@/core/session/sessionStore';

import { usePoHomeSync } from './data/homeSync';
import { type PoHomeCache, usePoCache, usePoHome } from './data/session';
import { PO_PATHS } from './links';
import { poMay } from './model/rights';
import { todayHint } from './model/today';
import { useOrdersRead, useTasksRead } from './reads/lists';
import { useTodayRead } from './reads/loadToday';

/** Employees who are offered the link although they are no owners. */
const PO_CONNECT_CARD_IDS: readonly string[] = (process.env.EXPO_PUBLIC_PO_CONNECT_CARD_IDS ?? '').split(',');

type Counts = ReturnType<typeof todayHint>;

/**
 * Waiting tasks come before late ones: waiting 3 and late 1 gives 'po.hub_waiting_late' with both
 * numbers, waiting 0 and late 1 gives 'po.hub_late', and two zeros give 'po.hub_clear'.
 */
function poHubMeta({ t }: ViewContext, { waiting, late }: Counts): string {
  if (waiting > 0) return t(late > 0 ? 'po.hub_waiting_late' : 'po.hub_waiting', { waiting, late });
  return t(late > 0 ? 'po.hub_late' : 'po.hub_clear', { late });
}

function poHubRows(
  ctx: ViewContext,
  cache: PoHomeCache | null,
  connectOffered: boolean,
  hint: Counts | null,
): readonly HubRow[] {
  if (cache?.state !== 'linked') {
    // A null cache means that the link state is not known yet, so the target stays null even for
    // an employee who is offered the link.
    const target = cache && connectOffered ? PO_PATHS.connect : null;
    return item(ctx, {
      key: 'po_connect',
      icon: 'plus',
      tone: 'blue',
      title: 'po.connect',
      meta: ctx.t('po.connect_meta'),
      target,
    });
  }
  const { tasks } = cache.home;
  // Until Today has data, the counts cached with the home stand in. With neither, the tone falls
  // back to blue and the row has no counts to word.
  const counts = hint ?? (tasks && { waiting: tasks.mine, late: tasks.mine_overdue });
  const [tone, meta] = [counts?.late ? 'red' : 'blue', counts && poHubMeta(ctx, counts)] as const;
  return item(ctx, { key: 'po_work', icon: 'box', tone, title: 'po.title', meta, target: PO_PATHS.today });
}

/** The area's row. It also warms what is kept for offline use: Today first, then tasks and orders. */
export function usePurchasingHub(ctx: ViewContext): HubOffer {
  usePoHomeSync();
  const cache = usePoCache();
  const home = usePoHome();
  const workOnly = useEntitlement('work_only');
  const { is_owner: isOwner } = bootEmployee(recordOf(recordOf(useBootstrapBody())['employee']));
  const isOffered = useAuthStore(
    ({ user }) => user !== null && (isOwner || user.role === 'owner' || PO_CONNECT_CARD_IDS.includes(user.id)),
  );
  const { data: today } = useTodayRead(home);
  useTasksRead(today !== null && poMay(home, 'tasks.view'));
  useOrdersRead(today !== null && poMay(home, 'po.view'));
  // ctx carries the time that todayHint works with, so a new ctx recounts even when the data has
  // not changed.
  return useMemo(
    () => ({
      workOnly,
      rows: { work: poHubRows(ctx, cache, isOffered || workOnly, today && todayHint(today, ctx.now)) },
    }),
    [ctx, cache, isOffered, workOnly, today],
  );
}
