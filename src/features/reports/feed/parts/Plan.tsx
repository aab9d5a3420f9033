import { StyleSheet, View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { Track } from '@/ui/chart/Track';
import { Pill } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { pct, PLAN_TONES, planStatus } from '../model/formats';
import type { PlanFigures } from '../model/shares';

export function planText(ctx: ViewContext, { share, targetShare }: Omit<PlanFigures, 'scale'>): string {
  return ctx.t(`ego.plan_${planStatus(share, targetShare)}`);
}

export const PlanChip = ({ ctx, plan }: { ctx: ViewContext; plan: Omit<PlanFigures, 'scale'> }) => (
  <View style={styles.start}>
    <Pill pill={{ label: planText(ctx, plan), tone: PLAN_TONES[planStatus(plan.share, plan.targetShare)] }} />
  </View>
);

const partOf = (value: number, scale: number): number => Math.min(100, Math.max(0, (100 * value) / (scale || 1)));

/** "32 pcs · Share 3.02%, plan 2.79%" */
export function planLine(ctx: ViewContext, { share, targetShare }: Omit<PlanFigures, 'scale'>, sub?: string): string {
  const figures = ctx.t('ego.share_vs_plan', {
    share: isolateNumber(pct(share)),
    plan: isolateNumber(pct(targetShare)),
  });
  return sub ? `${sub} · ${figures}` : figures;
}

interface Props {
  ctx: ViewContext;
  plan: PlanFigures;
  /** In front of the figures. */
  sub?: string;
  tall?: boolean;
}

/** A share as a bar with its plan as a mark, and both in figures. */
export function PlanBar({ ctx, plan, sub, tall = false }: Props) {
  const { share, targetShare, scale } = plan;
  return (
    <View style={styles.bar}>
      <Track
        height={tall ? 10 : 6}
        fill={partOf(share, scale)}
        color={tokens.surfaces.trust}
        mark={targetShare ? partOf(targetShare, scale) : null}
      />
      <Text variant="meta" style={styles.meta}>
        {planLine(ctx, plan, sub)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  start: { flexDirection: 'row', flexShrink: 0 },
  bar: { gap: 8, paddingTop: 4 },
  meta: { color: tokens.textColors.secondary },
});
