/*
 * Draws one order in the list: title and number, a strip of stages, any alert, the current step
 * and badges for what holds it up. The values are worked out beforehand by the orders screen, so
 * the card reads no order data itself. Pressing the top line opens the order.
 */
import { memo } from 'react';
import { View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { Chevron } from '@/ui/list/Chevron';

import type { PoTask } from '../../data/task';
import { Badge } from '../../kit/Badge';
import { ListLine } from '../../kit/ListLine';
import { box } from '../../kit/look';
import { BrandMark } from '../../kit/Mark';
import { Meta } from '../../kit/PoText';
import { Section } from '../../kit/Section';
import { Strip } from '../../kit/Strip';
import { usePoCtx, usePoNav } from '../../kit/usePoCtx';
import { poOrderPath } from '../../links';
import { bilingualTitle, isolated, taskWho } from '../../model/names';
import { type OrderRow, STAGES } from '../../model/orderStage';
import { orderTitleOf, unitsText } from '../../model/orderWords';
import { IssueAlert } from '../IssueAlert';

/**
 * Passed as separate props rather than one object, because memo compares them one by one.
 */
export interface OrderCardProps {
  readonly vm: OrderRow;
  /**
   * Undefined when the order has no open, unlocked chain step; the line for it then stays empty.
   */
  readonly step: PoTask | undefined;
  readonly waitsForApproval: boolean;
  /**
   * Also 0 while the papers are still loading, so it does not prove that they are complete.
   */
  readonly missingPapers: number;
}

/**
 * When the papers arrive the rows and tasks keep their identity, so only cards whose missing count
 * changed get new props and are drawn again.
 */
export const OrderCard = memo(function OrderCard({
  vm: { row, stage, stuck },
  step,
  waitsForApproval,
  missingPapers,
}: OrderCardProps) {
  const ctx = usePoCtx();
  const { t } = ctx;
  const { open } = usePoNav();
  // The strip turns to the danger colour for a stuck order. The row of badges is left out when
  // neither applies, so that no empty box takes up space.
  return (
    <View style={box.spaced}>
      <Section>
        <ListLine
          leading={<BrandMark of={row} />}
          title={orderTitleOf(ctx, row)}
          sub={joined(isolate(row.po_number), unitsText(ctx, row.total_units))}
          trailing={<Chevron />}
          onPress={() => open(poOrderPath(row.id))}
        />
        <Strip labels={STAGES.map((key) => t(`po.stg_${key}`))} at={stage} ink={stuck ? 'dangerInk' : 'blueInk'} />
        <IssueAlert order={row} />
        <Meta>
          {step &&
            t('po.now_step', {
              step: joined(isolate(bilingualTitle(step.title, ctx.lang)), isolated(taskWho(ctx, step))),
            })}
        </Meta>
        {(waitsForApproval || missingPapers > 0) && (
          <View style={box.wrap}>
            {waitsForApproval && <Badge tone="amber" text={t('po.waits_approval')} />}
            {missingPapers > 0 && <Badge tone="red" text={t('po.papers_missing', { count: missingPapers })} />}
          </View>
        )}
      </Section>
    </View>
  );
});
