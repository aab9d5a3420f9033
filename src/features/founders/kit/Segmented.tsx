/*
 * Draws a row of equally wide segments and raises the one whose key equals `value`. It holds no
 * state: a tap hands its key to `onChange`, and the highlight moves only once the caller passes a
 * new `value`. A `value` that matches no option leaves all segments flat.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export interface Option<Key extends string = string> {
  readonly key: Key;
  readonly label: string;
}

interface Props<Key extends string> {
  options: readonly Option<Key>[];
  /**
   * Compared with each option's key by identity; the keys also serve as React keys, so they have
   * to be unique.
   */
  value: Key;
  /** Also told when the chosen one is tapped again. */
  onChange: (key: Key) => void;
  /** "radio" for a setting, which is no change of what the screen shows. */
  role?: 'tab' | 'radio';
}

export const Segmented = <Key extends string>({ options, value, onChange, role = 'tab' }: Props<Key>) => (
  <View accessibilityRole={role === 'tab' ? 'tablist' : 'radiogroup'} style={styles.track}>
    {options.map(({ key, label }) => (
      <Press
        key={key}
        accessibilityRole={role}
        accessibilityLabel={label}
        selected={key === value}
        dim={0.8}
        hitSlop={SLOP}
        onPress={() => onChange(key)}
        style={[styles.segment, key === value && styles.chosen]}
      >
        <Text variant="caption" numberOfLines={1} narrow style={key === value ? styles.label : styles.rest}>
          {label}
        </Text>
      </Press>
    ))}
  </View>
);

/**
 * Widens the touch area of a segment of the minimum height: 6 + 32 + 6 = 44. Nothing is added at
 * the sides, where the next segment is just 3 away.
 */
const SLOP = { top: 6, bottom: 6 };
const { textColors, surfaces } = tokens;
const styles = StyleSheet.create({
  track: { flexDirection: 'row', gap: 3, padding: 3, borderRadius: 13, backgroundColor: surfaces.sunken },
  segment: { flex: 1, minHeight: 32, justifyContent: 'center', paddingHorizontal: 4, borderRadius: 10 },
  chosen: { backgroundColor: surfaces.card, boxShadow: '0 1px 2px rgba(23,24,27,0.08)' },
  label: { textAlign: 'center', color: textColors.primary },
  rest: { textAlign: 'center', color: textColors.secondary },
});
