import { StyleSheet, View } from 'react-native';

import { isRtl } from '@/core/format/direction';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { ArcMeter } from './ArcMeter';
import { GAUGE } from './chartColors';
import { fitSize } from './labelRoom';

export interface GaugeModel {
  readonly pct: number | null;
  /** The expected percent by now. */
  readonly pace: number | null;
  readonly centre: string;
  readonly a11y: string;
}

interface Props {
  g: GaugeModel;
  /** Under the figure. */
  of: string | null;
  width?: number;
  tone?: keyof typeof GAUGE;
}

/** Half a dial: how much of a target is reached. It fills the way one reads. */
export function Gauge({ g, of, width = 236, tone = 'trust' }: Props) {
  const stroke = Math.round(width * 0.07);
  return (
    <View accessible accessibilityLabel={g.a11y} style={styles.box}>
      <View>
        <View style={isRtl() && styles.mirrored}>
          <ArcMeter half size={width} stroke={stroke} pct={g.pct} mark={g.pace} color={GAUGE[tone]} />
        </View>
        <View style={styles.centre}>
          <Figure
            fixed
            size={fitSize(g.centre, width - 5 * stroke, Math.round(width * 0.17))}
            color={tokens.textColors.primary}
            numberOfLines={1}
          >
            {g.centre}
          </Figure>
        </View>
      </View>
      {of ? (
        <Text variant="meta" style={[styles.of, { maxWidth: width + 40 }]}>
          {of}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', gap: 8 },
  centre: { position: 'absolute', bottom: 2, start: 0, end: 0, alignItems: 'center' },
  mirrored: { transform: [{ scaleX: -1 }] },
  of: { textAlign: 'center', color: tokens.textColors.secondary },
});
