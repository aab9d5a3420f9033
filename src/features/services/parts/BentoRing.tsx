import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import { isRtl } from '@/core/format/direction';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  remainingText: string;
  unit: string | null;
  fraction: number;
}

/** What is left of the year's leave. The arc starts at the top and runs the way one reads. */
export function BentoRing({ remainingText, unit, fraction }: Props) {
  return (
    <View style={styles.box}>
      <View {...hidden()} style={[StyleSheet.absoluteFill, isRtl() && styles.mirrored]}>
        <Svg width={SIZE} height={SIZE}>
          <Circle {...CIRCLE} strokeOpacity={0.14} />
          <Circle {...CIRCLE} strokeDasharray={[AROUND * fraction, AROUND]} transform="rotate(-90 48 48)" />
        </Svg>
      </View>
      <Figure fixed size={22} color={textColors.primary} style={styles.figure}>
        {remainingText}
      </Figure>
      {unit && (
        <Text fixed variant="caption" style={styles.unit}>
          {unit}
        </Text>
      )}
    </View>
  );
}

const { textColors, tone } = tokens;
const SIZE = 96;
const CIRCLE = { cx: 48, cy: 48, r: 40, fill: 'none', stroke: tone.trust.fg, strokeWidth: 16 };
const AROUND = 2 * Math.PI * CIRCLE.r;
const styles = StyleSheet.create({
  box: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
  mirrored: { transform: [{ scaleX: -1 }] },
  figure: { lineHeight: 24 },
  unit: { fontSize: 11, lineHeight: 15, color: textColors.secondary },
});
