import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';

import type { PoTodayOrder } from '../../data/today';
import { ListLine } from '../../kit/ListLine';
import { BrandMark } from '../../kit/Mark';
import { Section } from '../../kit/Section';
import { usePoCtx, usePoNav } from '../../kit/usePoCtx';
import { poOrderPath } from '../../links';
import { brandLabel } from '../../model/brand';
import { bilingualTitle, isolated, taskWho } from '../../model/names';
import type { Toned } from '../../model/tone';

function badgeOf({ t }: ViewContext, { paused, permit_issue, missing_papers: count }: PoTodayOrder): Toned | null {
  if (paused) return { tone: 'stone', text: t('po.paused') };
  if (permit_issue?.kind === 'ended') return { tone: 'red', text: t('po.line_ended') };
  if (count > 0) return { tone: 'red', text: t('po.papers_missing', { count }) };
  return permit_issue && { tone: 'amber', text: t('po.line_short') };
}

export function OpenOrdersCard({ orders }: { orders: readonly PoTodayOrder[] }) {
  const ctx = usePoCtx();
  const { open } = usePoNav();
  if (orders.length === 0) return null;
  return (
    <Section title={ctx.t('po.td_orders')} count={orders.length}>
      {orders.map(({ current_step: step }, at) => {
        const order = orders[at]!;
        return (
          <ListLine
            key={order.id}
            leading={<BrandMark of={order} />}
            title={joined(isolated(brandLabel(order, ctx.lang)), isolate(order.po_number)) ?? ''}
            sub={step && joined(isolate(bilingualTitle(step.title, ctx.lang)), isolated(taskWho(ctx, step)))}
            badge={badgeOf(ctx, order)}
            badgeBelow
            onPress={() => open(poOrderPath(order.id))}
          />
        );
      })}
    </Section>
  );
}
