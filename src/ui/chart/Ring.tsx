import { StyleSheet, View } from 'react-native';

import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { ArcMeter } from './ArcMeter';
import { CHANGE_INK, GAUGE } from './chartColors';
import { fitSize } from './labelRoom';

export interface RingModel {
  readonly pct: number | null;
  /** The expected percent by now. */
  readonly pace: number | null;
  readonly value: string;
  /** What the value is out of, or its unit. */
  readonly of: string | null;
  /** The percent in words. */
  readonly line: string | null;
  readonly lineTone: 'up' | 'down' | null;
  readonly a11y: string;
}

const SIZE = 196;
const STROKE = 14;
const INSIDE = SIZE - 2 * STROKE - 36;

/** A target as a ring around its figure, with a black mark where the pace stands. */
export function Ring({ vm }: { vm: RingModel }) {
  const { value, of, line, lineTone } = vm;
  return (
    <View accessible accessibilityLabel={vm.a11y} style={styles.box}>
      <View style={styles.ring}>
        <ArcMeter size={SIZE} stroke={STROKE} pct={vm.pct} mark={vm.pace} color={GAUGE.trust} />
        <View style={styles.centre}>
          <Figure fixed size={fitSize(value, INSIDE, 38)} color={textColors.primary} numberOfLines={1}>
            {value}
          </Figure>
          {of ? (
            <Text fixed variant="caption" numberOfLines={2} style={styles.of}>
              {of}
            </Text>
          ) : null}
        </View>
      </View>
      {line ? (
        <Text variant="label" weight="semibold" style={[styles.line, lineTone && { color: CHANGE_INK[lineTone] }]}>
          {line}
        </Text>
      ) : null}
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  box: { alignItems: 'center', gap: 10 },
  ring: { width: SIZE, height: SIZE },
  centre: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: (SIZE - INSIDE) / 2,
  },
  of: { textAlign: 'center', color: textColors.secondary },
  line: { textAlign: 'center', color: textColors.secondary },
});
