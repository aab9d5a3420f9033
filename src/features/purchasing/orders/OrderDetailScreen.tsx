/*
 * Shows one purchase order in full: its head, shipments, path, lines, payment plan, and tabs for
 * steps, papers and updates. loadOrder gathers everything in a single read, and the blocks below
 * are drawn from that one result, so they agree with each other. The secondary parts may be null,
 * and the block concerned then says so or leaves the detail out while the rest of the order stays
 * readable. Marking a task done starts in the updates tab and goes back up to useMarkDone in the
 * screen.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { SegmentTrack } from '@/ui/form/Segmented';

import type { PoOrderDetail } from '../data/order';
import { poApi } from '../data/poApi';
import type { PoTask } from '../data/task';
import { usePoRead } from '../data/usePoRead';
import { FilesBlock } from '../files/FilesBlock';
import { Alert } from '../kit/Alert';
import { ListLine } from '../kit/ListLine';
import { BrandMark } from '../kit/Mark';
import { PoFrame } from '../kit/PoFrame';
import { RailStep } from '../kit/RailStep';
import { QuietLine, Section } from '../kit/Section';
import { Strip } from '../kit/Strip';
import { usePoCtx } from '../kit/usePoCtx';
import { isCancelled, orderRowVM, orderTimeline, orderTrack, TRACK_STAGES } from '../model/orderStage';
import { dollars, orderTitleOf, timelineNote, unitsText } from '../model/orderWords';
import { orderKey } from '../reads/editTask';
import { orNull } from '../reads/lists';
import { NewTaskButton } from '../tasks/NewTaskButton';
import { useMarkDone } from '../tasks/useMarkDone';
import { OrderLines } from './detail/OrderLines';
import { PapersTab } from './detail/PapersTab';
import { ShipmentCard } from './detail/ShipmentCard';
import { StepsTab } from './detail/StepsTab';
import { UpdatesTab } from './detail/UpdatesTab';
import { IssueAlert } from './IssueAlert';
import { PlanBlock } from './PlanBlock';

/**
 * The five requests run side by side. Only the order is awaited without orNull, so its rejection
 * fails the whole load, while the others may come out as null.
 */
async function loadOrder(id: string) {
  const [order, chain, papers, permitPlan, all] = await Promise.all([
    poApi.order(id),
    orNull(poApi.chain(id)),
    orNull(poApi.papers(id)),
    orNull(poApi.permitPlan(id)),
    orNull(poApi.tasks('all')),
  ]);
  // Without an order there is no bundle at all. `tasks` falls back to an empty list, so hasTasks
  // is what tells a list that could not be read from an order that has no tasks.
  return (
    order && {
      order,
      chain,
      papers,
      permitPlan,
      hasTasks: all !== null,
      tasks: all?.filter(({ po_id }) => po_id === id) ?? [],
    }
  );
}
/**
 * Derived from loadOrder, so a field added there reaches Tabs without a second declaration.
 */
type OrderData = NonNullable<Awaited<ReturnType<typeof loadOrder>>>;

/**
 * A cancelled order gets a notice in place of the progress strip, since it no longer stands at a
 * stage.
 */
function Head({ order }: { order: PoOrderDetail }) {
  const ctx = usePoCtx();
  const { t } = ctx;
  // The third argument says whether the supplier date is set: a null confirmed_date passes false.
  const track = orderTrack(order.status, order.arrival_stage, order.confirmed_date !== null);
  return (
    <Section>
      <ListLine
        leading={<BrandMark of={order} size={36} />}
        title={orderTitleOf(ctx, order)}
        sub={joined(unitsText(ctx, order.total_units), dollars(ctx, order.plan.total))}
      />
      {isCancelled(order) ? (
        <Alert tone="stone" icon="info" text={t('po.ev_cancel_order')} />
      ) : (
        <Strip
          labels={TRACK_STAGES.map((key) => t(`po.trk_${key}`))}
          at={track}
          ink={orderRowVM(order).stuck ? 'dangerInk' : 'blueInk'}
        />
      )}
      <IssueAlert order={order} detail />
    </Section>
  );
}

/**
 * Follows the first shipment only, which is undefined for an order that has none; further
 * shipments appear just in their own cards. The rail ends at the step keyed 'sell', so renaming
 * that key in the model would leave the line without its end.
 */
function Timeline({ order }: { order: PoOrderDetail }) {
  const ctx = usePoCtx();
  const { stuck } = orderRowVM(order);
  return (
    <Section title={ctx.t('po.od_path')}>
      <View>
        {orderTimeline(order, order.shipments[0]).map((step) => (
          <RailStep
            key={step.key}
            state={step.state}
            ink={stuck ? 'dangerInk' : 'blueInk'}
            label={ctx.t(`po.tl_${step.key}`)}
            note={timelineNote(ctx, step, stuck)}
            isLast={step.key === 'sell'}
          />
        ))}
      </View>
    </Section>
  );
}

/**
 * The order here is the order on screen, and each value also completes a `po.ot_` text key, so a
 * new tab needs its text as well.
 */
const TABS = ['steps', 'papers', 'updates'] as const;

/**
 * Only the selected tab is mounted. Switching away drops what a tab holds in its own state, such
 * as the paper picked for upload in PapersTab.
 */
function Tabs({
  data: { order, chain, papers, tasks, hasTasks },
  onDone,
}: {
  data: OrderData;
  onDone: (task: PoTask) => void;
}) {
  const ctx = usePoCtx();
  const [tab, setTab] = useState<(typeof TABS)[number]>('steps');
  const where = orderTitleOf(ctx, order);
  // Papers that could not be read count as 0 here, so the tab label carries no number; the tab
  // itself then reports the failed load.
  const missing = papers?.counts.missing ?? 0;
  // With 3 papers missing the papers label also carries "3"; with 0 it is the plain word.
  const segments = TABS.map((value) => {
    const label = joined(ctx.t(`po.ot_${value}`), value === 'papers' && missing > 0 && String(missing)) ?? '';
    return { value, label, selected: value === tab };
  });
  // UpdatesTab gets null rather than the empty fallback list when the tasks could not be read, so
  // that it does not claim there are none. The files of the order share the updates tab.
  return (
    <>
      <SegmentTrack segments={segments} onSelect={setTab} />
      {tab === 'steps' && <StepsTab chain={chain} tasks={tasks} />}
      {tab === 'papers' && <PapersTab papers={papers} poId={order.id} where={where} />}
      {tab === 'updates' && (
        <UpdatesTab approvals={chain?.approvals ?? []} tasks={hasTasks ? tasks : null} onDone={onDone} />
      )}
      {tab === 'updates' && (
        <FilesBlock
          target={{ entityType: 'po', entityId: order.id }}
          files={order.documents}
          papers={papers}
          where={where}
        />
      )}
    </>
  );
}

export function OrderDetailScreen({ id = '' }: { id?: string }) {
  const { t } = usePoCtx();
  // The key contains the id, so each order has a read of its own.
  const read = usePoRead(() => loadOrder(id), orderKey(id));
  const { data } = read;
  // Called before the data is checked, because hooks must run in the same order on each render;
  // until the order arrives it gets undefined. The toast is drawn over the frame, outside the
  // tabs.
  const { onDone, toast } = useMarkDone(data?.tasks);
  const title = data ? isolate(data.order.po_number) : t('po.nt_order');
  // Shipments are numbered from 1, with the total beside them, so a card can tell whether it needs
  // a number. The timeline is left out for a cancelled order.
  return (
    <PoFrame title={title} read={read} trailing={data && <NewTaskButton preset={id} />} over={toast}>
      {data ? (
        <>
          <Head order={data.order} />
          {data.order.shipments.map((ship, at, all) => (
            <ShipmentCard key={ship.id} ship={ship} order={data.order} position={at + 1} count={all.length} />
          ))}
          {!isCancelled(data.order) && <Timeline order={data.order} />}
          <OrderLines items={data.order.items} plan={data.permitPlan} />
          <PlanBlock plan={data.order.plan} />
          <Tabs data={data} onDone={onDone} />
        </>
      ) : (
        <QuietLine text={t('po.couldnt_load')} />
      )}
    </PoFrame>
  );
}
