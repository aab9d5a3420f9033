/*
 * Shows the day's plan as a list that can be dragged into order, and lets each client be given a
 * time. Order and times live in the plan passed in; only the row whose time is being chosen is
 * kept here. A press on a row's clock puts it into timed, which fills PlanTimeSheet, and saving
 * runs through saveTime and setTime to plan.setTime. The hooks all stand before the early returns,
 * because React needs the same hooks at every draw.
 */
import { useCallback, useState } from 'react';
import { View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { DragList, type Grip } from '@/ui/list/DragList';
import { Text } from '@/ui/text/Text';

import { FilterChip } from '../../../kit/FilterChip';
import { look } from '../../../kit/look';
import { Notice, Waiting } from '../../../kit/Notice';
import type { PlanRow } from '../../../workday/dayPlan';
import { PlanTimeSheet } from '../../../workday/PlanTimeSheet';
import { clock } from '../../../workday/visitTimes';
import { useOpenClient } from '../../data/useOpenClient';
import type { OrderedPlan } from '../../data/useOrderedPlan';
import { useRenewedReminders } from '../../data/useRenewedReminders';
import { clientName } from '../../model/clientName';
import { PlanItem } from './PlanItem';

/**
 * Defined outside the component, so DragList gets the same function at every draw.
 */
const planKey = ({ client_id }: PlanRow): string => client_id;

/** Today's plan, to be put in order and given times. */
export function PlanList({ ctx, plan }: { ctx: ViewContext; plan: OrderedPlan }) {
  const { t, lang } = ctx;
  const { rows, position, times } = plan;
  const open = useOpenClient();
  // Dragging is off while view-as is active and when there are fewer than two rows to put in
  // order. The same flag hides the hint and the chip that resets the order.
  const canOrder = !useViewAs(({ active }) => active) && rows !== undefined && rows.length > 1;
  const [timed, setTimed] = useState<PlanRow | null>(null);
  // Stays the same function until one of the listed values changes. times has to be among them, or
  // a newly saved time would not reach its row.
  const render = useCallback(
    (row: PlanRow, _index: number, grip: Grip) => (
      <PlanItem
        ctx={ctx}
        row={row}
        position={position}
        at={times[row.client_id]?.at ?? null}
        grip={grip}
        onOpen={open}
        onTime={setTimed}
      />
    ),
    [ctx, position, times, open],
  );

  // Builds the notification's texts here, where language and client name are at hand. A null time
  // has no clock text, so the body is then built with an empty one.
  const setTime = (row: PlanRow, at: number | null) =>
    void plan.setTime(row.client_id, at, {
      title: t('myDay.visitTime.notifTitle', { name: isolate(clientName(row, lang)) }),
      body: t('myDay.visitTime.notifBody', { time: at === null ? '' : clock(at) }),
    });
  // Gets the same setTime as the sheet uses, so a time set from there carries the same texts.
  useRenewedReminders(plan, setTime);
  // Clearing timed takes effect only at the next draw, so the line after it still sees the chosen
  // row. The sheet is thus dismissed without waiting for the saving.
  function saveTime(at: number | null): void {
    setTimed(null);
    if (timed) setTime(timed, at);
  }

  // Missing rows mean a failed or an unfinished reading. If an error comes while rows are there,
  // the list stays and nothing is said of it here.
  if (!rows) return plan.isError ? <Notice text={t('myDay.plan.failed')} onRetry={plan.retry} /> : <Waiting />;
  if (rows.length === 0) return <Notice text={t('myDay.plan.empty')} />;
  return (
    <>
      <DragList data={rows} keyOf={planKey} enabled={canOrder} render={render} onDrop={plan.setOrder} />
      {canOrder && (
        <View style={look.line}>
          <Text variant="caption" style={[look.grow, look.soft]}>
            {t(plan.isOwnOrder ? 'myDay.plan.ownOrder' : 'myDay.plan.dragHint')}
          </Text>
          {plan.isOwnOrder && (
            <FilterChip
              role="button"
              icon="navigate-outline"
              label={t('myDay.plan.resetOrder')}
              onPress={() => plan.setOrder(null)}
            />
          )}
        </View>
      )}
      <PlanTimeSheet
        name={timed && clientName(timed, lang)}
        current={(timed && times[timed.client_id]?.at) ?? null}
        onSave={saveTime}
        onClose={() => setTimed(null)}
      />
    </>
  );
}
