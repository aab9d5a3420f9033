/*
 * Makes a whole row one switch, with words at the start and the `Switch` at the end. The row takes
 * the press and hands the opposite of `value` to `onChange`; `Switch` itself only draws the state,
 * which the caller keeps.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Switch } from '@/ui/form/Switch';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  /**
   * Shown under the label and also given as the accessibility hint, where null has to become
   * undefined.
   */
  hint?: string | null;
  value: boolean;
  onChange: (value: boolean) => void;
}

export const SwitchRow = ({ label, hint, value, onChange }: Props) => (
  <Press
    accessibilityRole="switch"
    accessibilityLabel={label}
    accessibilityHint={hint ?? undefined}
    selected={value}
    dim={0.8}
    onPress={() => onChange(!value)}
    style={styles.row}
  >
    <View style={styles.words}>
      <Text variant="label" style={styles.label}>
        {label}
      </Text>
      {hint ? (
        <Text variant="caption" weight="regular" style={styles.hint}>
          {hint}
        </Text>
      ) : null}
    </View>
    <Switch on={value} />
  </Press>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
  words: { flex: 1, minWidth: 0 },
  label: { fontSize: 13, color: tokens.textColors.primary },
  hint: { fontSize: 11.5, color: tokens.textColors.tertiary },
});
