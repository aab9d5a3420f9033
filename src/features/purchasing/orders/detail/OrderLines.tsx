/*
 * Lists the products of an order with their quantity, the permits they draw on and a badge for the
 * permit state. Items come from the order and draws from the separate permit plan, matched by item
 * id.
 */
import { isolate, isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';

import type { PoOrderItem } from '../../data/order';
import type { PoPermitPlan } from '../../data/permit';
import { ListLine } from '../../kit/ListLine';
import { Section } from '../../kit/Section';
import { usePoCtx } from '../../kit/usePoCtx';
import { unitsText } from '../../model/orderWords';
import { drawTags } from '../../model/permits';

/**
 * Keyed by permit state; the same state completes the `po.line_` text key, so a new state needs
 * both.
 */
const PERMIT_TONES = { ok: 'green', short: 'amber', ended: 'stone', none: 'stone' } as const;

/** What is ordered, and the permits on which each line draws. */
export function OrderLines({ items, plan }: { items: readonly PoOrderItem[]; plan: PoPermitPlan | null }) {
  const ctx = usePoCtx();
  if (items.length === 0) return null;
  // Without a plan, or without a line for this item, the list is empty and the row shows its
  // quantity alone.
  const drawsOf = (id: string) =>
    drawTags(plan?.lines.find(({ po_item_id }) => po_item_id === id)?.moh.permits ?? []).map(({ permit, tag }) =>
      ctx.t(`po.draw_${tag}`, { permit: isolate(permit.permit_number ?? '') }),
    );
  return (
    <Section title={ctx.t('po.reg_products')}>
      {items.map(({ id, sku_name, quantity, permit }) => (
        <ListLine
          key={id}
          title={isolateText(sku_name ?? '—')}
          sub={joined(unitsText(ctx, quantity), ...drawsOf(id))}
          badge={permit && { tone: PERMIT_TONES[permit.state], text: ctx.t(`po.line_${permit.state}`) }}
        />
      ))}
    </Section>
  );
}
