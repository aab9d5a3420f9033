import { useCallback, useEffect, useMemo, useState } from 'react';

import type { Point } from '@/core/format/metresBetween';
import { useT } from '@/core/lang/useT';
import { LongList } from '@/ui/list/LongList';

import { localDateStr } from '../../base/localDays';
import { listPosition } from '../../clientbook/listPosition';
import { isForbidden, useEasyOrders } from '../../clientbook/reorderReads';
import { rankEasy, type RankedOrder } from '../../clientbook/reorderRhythm';
import { CrmPage } from '../../kit/CrmPage';
import { ListPad } from '../../kit/ListPad';
import { Notice } from '../../kit/Notice';
import { QueryNotice } from '../../kit/QueryNotice';
import { addPlannedVisitsLocal } from '../../workday/plannedVisits';
import { changePlan } from '../data/changePlan';
import { planClientOf } from '../data/ownPlan';
import { EasyOrderCard } from '../parts/EasyOrderCard';
import { useTodaysPlan } from '../useTodaysPlan';

export function EasyOrdersScreen() {
  const t = useT();
  const read = useEasyOrders();
  useTodaysPlan();
  const [position, setPosition] = useState<Point | null>(null);
  const [added, setAdded] = useState<readonly string[]>([]);
  useEffect(() => void listPosition({ maxAgeMs: 300_000, accuracyM: 500 }).then(setPosition), []);
  const items = useMemo(() => {
    const { near, rest } = rankEasy(read.data?.pharmacies ?? [], position);
    return [...near, ...rest].map((order) => ({ key: order.client_id, order }));
  }, [read.data, position]);

  const renderItem = useCallback(
    ({ item: { key, order } }: { item: { key: string; order: RankedOrder } }) => {
      function add(): void {
        const entry = {
          client: planClientOf(key, { ...order, client_type: 'pharmacy' }),
          date: localDateStr(),
          source: 'suggested',
        };
        if (changePlan(() => addPlannedVisitsLocal([entry])) !== null) setAdded((before) => [...before, key]);
      }
      return (
        <ListPad>
          <EasyOrderCard order={order} isAdded={added.includes(key)} onAdd={add} />
        </ListPad>
      );
    },
    [added],
  );
  const hasNone = isForbidden(read.error) || (read.data && items.length === 0);
  const head = <ListPad>{hasNone ? <Notice text={t('easyOrders.none')} /> : <QueryNotice query={read} />}</ListPad>;
  return (
    <CrmPage title={t('easyOrders.title')} sub={t('easyOrders.sub')}>
      <LongList data={items} renderItem={renderItem} ListHeaderComponent={head} />
    </CrmPage>
  );
}
