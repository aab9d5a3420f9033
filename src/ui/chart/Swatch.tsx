import { StyleSheet, View } from 'react-native';

import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { BI_BARS } from './monthBars';

/** The colour of a legend entry, in the shape that it has in the chart. */
export function Swatch({ kind }: { kind: string }) {
  return <View {...hidden()} style={SHAPE[kind] ?? styles.other} />;
}

const block = { width: 12, height: 12, borderRadius: 4 } as const;
const styles = StyleSheet.create({
  tick: { width: 16, height: 3, borderRadius: 2, backgroundColor: tokens.textColors.primary },
  ly: { width: 16, height: 12, borderRadius: 4, backgroundColor: BI_BARS.ly },
  now: { ...block, backgroundColor: BI_BARS.now[1] },
  hit: { ...block, backgroundColor: BI_BARS.hit[1] },
  other: { ...block, backgroundColor: BI_BARS.fill },
});
const SHAPE: Readonly<Record<string, object>> = {
  tick: styles.tick,
  ly: styles.ly,
  now: styles.now,
  hit: styles.hit,
};
