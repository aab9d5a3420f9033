import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

import { segA11y } from './controlA11y';

export type FigureMode = 'units' | 'value';

interface Props {
  mode: FigureMode;
  /** The names of the two segments. */
  units: string;
  value: string;
  onChange: (mode: FigureMode) => void;
}

/** A switch between two ways to look at the same figures. */
export function UnitsValue({ mode, onChange, ...labels }: Props) {
  const { flat } = useFinish();
  return (
    <View accessibilityRole="tablist" style={[styles.track, flat && styles.flat]}>
      {(['units', 'value'] as const).map((key) => (
        <Press
          key={key}
          {...segA11y(labels[key], key === mode)}
          onPress={() => onChange(key)}
          style={[styles.segment, key === mode && styles.raised]}
        >
          <Text
            variant="label"
            weight={key === mode ? 'semibold' : 'medium'}
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.7}
            style={styles.label}
          >
            {labels[key]}
          </Text>
        </Press>
      ))}
    </View>
  );
}

const { textColors, surfaces } = tokens;
const styles = StyleSheet.create({
  track: { flexDirection: 'row', padding: 3, borderRadius: 16, backgroundColor: 'rgba(23,24,27,0.06)' },
  flat: { backgroundColor: '#E9E4DB' },
  segment: {
    flex: 1,
    minHeight: 38,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 13,
  },
  raised: { backgroundColor: surfaces.card, boxShadow: '0 1px 3px rgba(64,44,20,0.16)' },
  label: { color: textColors.primary },
});
