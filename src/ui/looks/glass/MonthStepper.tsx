import { Pressable, StyleSheet, View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import { mirrorChevron } from '@/core/format/direction';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  /** The month. */
  label: string;
  /** Without one the button is gone, and its place stays. */
  onPrev?: () => void;
  onNext?: () => void;
  prevLabel?: string;
  nextLabel?: string;
}

/** A month, and the way to its neighbours. */
export function MonthStepper({ label, onPrev, onNext, prevLabel, nextLabel }: Props) {
  return (
    <View style={styles.line}>
      <Text variant="heading" style={styles.label}>
        {label}
      </Text>
      <View style={styles.buttons}>
        <Step arrow={mirrorChevron('‹', '›')} label={prevLabel} onPress={onPrev} />
        <Step arrow={mirrorChevron('›', '‹')} label={nextLabel} onPress={onNext} />
      </View>
    </View>
  );
}

function Step({ arrow, label, onPress }: { arrow: string; label?: string; onPress?: () => void }) {
  return (
    <View {...hidden(!onPress)} style={!onPress && styles.gone}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={label}
        disabled={!onPress}
        hitSlop={6}
        onPress={onPress}
        style={buttonStyle}
      >
        {/* in a right-to-left line the sign would be turned around once more */}
        <Text fixed weight="heavy" style={styles.arrow}>
          {isolateNumber(arrow)}
        </Text>
      </Pressable>
    </View>
  );
}

const { textColors, surfaces, line } = tokens;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  label: { flexShrink: 1, color: textColors.primary },
  buttons: { flexDirection: 'row', gap: 6 },
  button: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    borderWidth: 1,
    borderColor: line.hair,
    backgroundColor: surfaces.card,
  },
  arrow: { fontSize: 16, lineHeight: 20, color: textColors.primary },
  gone: { opacity: 0 },
});
const buttonStyle = pressDim(0.7, styles.button);
