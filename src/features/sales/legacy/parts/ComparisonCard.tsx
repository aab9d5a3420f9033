/*
 * Sets one figure against a baseline: the value in large type, a tinted percentage tag beside it,
 * and a line below naming the period, the baseline and the signed difference. computeDelta settles
 * direction and amount, so the card itself picks only tone, icon and wording. Formatted numbers
 * pass through isolateNumber so that they hold together inside Arabic text.
 */
import { StyleSheet, View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GX } from '@/ui/looks/glass/gx';
import { Tint } from '@/ui/looks/glass/Tint';
import { Figure } from '@/ui/text/Figure';

import { computeDelta, deltaPctLabel } from '../model/computeDelta';
import { Eyebrow, pickText, Words } from './legacyLook';

interface Props {
  ctx: ViewContext;
  title: string;
  baselineLabel: string;
  selectedLabel: string;
  current: number | null | undefined;
  baseline: number | null | undefined;
  loading: boolean;
  fmt: (figure: number) => string;
}

const TAG = { up: ['green', 'trending-up'], down: ['red', 'trending-down'], flat: ['amber', 'remove'] } as const;

export function ComparisonCard({ ctx, title, baselineLabel, selectedLabel, current, baseline, loading, fmt }: Props) {
  // Withholding the baseline while loading keeps half-arrived figures from being compared.
  const delta = computeDelta(current, loading ? null : baseline);
  const [tone, icon] = TAG[delta.direction];
  // The difference is signed: zero or a gain gets a plus here, while a loss relies on the minus
  // that fmt writes. A baseline of 0 is still a number, so the line below shows it instead of "no
  // baseline".
  const change = delta.abs === null ? null : isolateNumber(`${delta.abs >= 0 ? '+' : ''}${fmt(delta.abs)}`);
  const against =
    !loading && typeof baseline === 'number'
      ? `${baselineLabel} ${isolateNumber(fmt(baseline))}`
      : pickText(ctx)('no baseline', 'لا أساس للمقارنة');
  return (
    <GlassCard style={styles.card}>
      <Eyebrow color={GX.trust}>{title}</Eyebrow>
      <View style={styles.line}>
        <Figure size={26} color={GX.label}>
          {loading ? '…' : typeof current === 'number' ? isolateNumber(fmt(current)) : '—'}
        </Figure>
        {delta.direction !== 'flat' && <Tint tone={tone} icon={icon} label={isolateNumber(deltaPctLabel(delta))} />}
      </View>
      <Words text={joined(selectedLabel, against, change)} />
    </GlassCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6, padding: 16 },
  line: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between', gap: 8 },
});
