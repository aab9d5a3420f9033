/*
 * Draws the payment terms of an order, one row for each line that planLines yields, with a note
 * below when the plan has changed.
 */
import { View } from 'react-native';

import type { PoOrderPlan } from '../data/order';
import { Alert } from '../kit/Alert';
import { box } from '../kit/look';
import { Meta, PoText } from '../kit/PoText';
import { Section } from '../kit/Section';
import { usePoCtx } from '../kit/usePoCtx';
import { planLines } from '../model/orderWords';

export function PlanBlock({ plan }: { plan: PoOrderPlan | null }) {
  const ctx = usePoCtx();
  // A null plan and a plan without entries both draw nothing, so the caller passes order.plan
  // unchecked.
  if (!plan?.plan.length) return null;
  return (
    <Section title={ctx.t('po.pay_terms')}>
      {planLines(ctx, plan).map(({ key, text, amount }) => (
        <View key={key} style={box.row}>
          <Meta grow>{text}</Meta>
          <PoText variant="label" weight="bold">
            {amount}
          </PoText>
        </View>
      ))}
      {plan.plan_changed && <Alert tone="amber" icon="info" text={ctx.t('po.plan_changed')} />}
    </Section>
  );
}
