import { useRouter } from 'expo-router';
import { View } from 'react-native';

import { joined } from '@/core/format/joined';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Chevron } from '@/ui/list/Chevron';

import type { PoHome } from '../data/account';
import type { PoTodayData } from '../data/today';
import type { PoRead } from '../data/usePoRead';
import { ListLine } from '../kit/ListLine';
import { TONES } from '../kit/look';
import { QuietLine, Section } from '../kit/Section';
import { usePoCtx } from '../kit/usePoCtx';
import { PO_PATHS } from '../links';
import { isPoOwner, poMay } from '../model/rights';
import { attentionLines, orderTileParts, permitTileParts, taskTileParts } from '../model/summaries';
import { groupToday } from '../model/today';
import { useOrdersRead, usePermitsRead, useTasksRead } from '../reads/lists';
import { ApprovalsCard } from './cards/ApprovalsCard';
import { ArrivalsCards } from './cards/ArrivalsCards';
import { OpenOrdersCard } from './cards/OpenOrdersCard';
import { OwnerCard } from './cards/OwnerCard';
import { TasksCard } from './cards/TasksCard';

/** Its reads of tasks and orders also keep those two views ready for a day without a signal. */
export function TodayCards({ home, read }: { home: PoHome; read: PoRead<PoTodayData | null> }) {
  const ctx = usePoCtx();
  const { t, now } = ctx;
  const router = useRouter();
  const [seesTasks, seesOrders, seesPermits] = [
    poMay(home, 'tasks.view'),
    poMay(home, 'po.view'),
    poMay(home, 'permits.view'),
  ];
  const tasks = useTasksRead(seesTasks).data;
  const orders = useOrdersRead(seesOrders).data?.rows;
  const cards = usePermitsRead(seesPermits).data;
  if (!read.data) return null;
  const view = groupToday(read.data, now);
  const attention = attentionLines(ctx, orders ?? [], cards ?? [], view.late.length);
  const tiles = [
    ['tasks', seesTasks, tasks && taskTileParts([...tasks.mine, ...tasks.queue], now)],
    ['orders', seesOrders, orders && orderTileParts(orders)],
    ['permits', seesPermits, cards && permitTileParts(cards)],
    ['files', seesOrders, null],
  ] as const;
  return (
    <>
      {attention.length > 0 && (
        <Section>
          <View>
            {attention.map(({ target, text }) => (
              <ListLine
                key={target}
                leading={<PulseIcon name="alert" size={18} color={TONES.red.ink} />}
                title={text}
                trailing={<Chevron />}
                onPress={() => router.navigate(PO_PATHS[target])}
              />
            ))}
          </View>
        </Section>
      )}
      <ApprovalsCard title={t('po.td_decide')} tone="red" approvals={view.toDecide} />
      <TasksCard title={t('po.grp_late')} tone="red" tasks={view.late} areLate />
      <TasksCard title={t('po.td_waiting')} tasks={view.waiting} />
      {view.toDecide.length + view.late.length + view.waiting.length === 0 && <QuietLine text={t('po.hub_clear')} />}
      <TasksCard title={t('po.not_updating')} tone="amber" tasks={view.notUpdating} />
      <ApprovalsCard title={t('po.td_with_owner')} approvals={view.withOwner} />
      <ArrivalsCards home={home} />
      <OpenOrdersCard orders={view.orders} />
      {isPoOwner(home) && cards && orders && <OwnerCard cards={cards} orders={orders} />}
      <Section>
        {tiles.map(
          ([key, isSeen, parts]) =>
            isSeen && (
              <ListLine
                key={key}
                title={t(`po.tab_${key}`)}
                sub={joined(...(parts ?? []).map(([part, count]) => t(part, { count })))}
                trailing={<Chevron />}
                onPress={() => router.navigate(PO_PATHS[key])}
              />
            ),
        )}
      </Section>
    </>
  );
}
