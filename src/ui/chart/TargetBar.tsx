import { View } from 'react-native';

import { tokens } from '@/ui/theme/tokens';

import { GAUGE, STATUS_FILL } from './chartColors';
import { Track } from './Track';

export interface TargetBarSpec {
  /** What is reached, in percent. */
  readonly fill: number | null;
  /** What should be reached by now, in percent. */
  readonly mark: number | null;
  readonly tone: 'up' | 'down' | 'blue' | 'ink';
}

const FILL = {
  up: STATUS_FILL.active,
  down: GAUGE.red[1],
  blue: tokens.surfaces.trust,
  ink: tokens.textColors.primary,
} as const;

/** A thin bar towards a target, with the pace as a mark. */
export function TargetBar({
  bar,
  big = false,
  marginTop = 8,
}: {
  bar: TargetBarSpec;
  big?: boolean;
  marginTop?: number;
}) {
  const fill = bar.fill ?? 0;
  return (
    <View style={{ marginTop }}>
      <Track height={big ? 10 : 6} fill={fill > 0 ? Math.max(2, fill) : 0} color={FILL[bar.tone]} mark={bar.mark} />
    </View>
  );
}
