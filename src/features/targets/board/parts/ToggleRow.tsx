import { StyleSheet, View } from 'react-native';

import { Switch } from '@/ui/form/Switch';
import { Card } from '@/ui/list/Card';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ScopeToggle } from '../model/scopeToggle';

interface Props {
  toggle: ScopeToggle;
  onChange: (on: boolean) => void;
}

export const ToggleRow = ({ toggle: { label, note, on, disabled }, onChange }: Props) => (
  <Card>
    <PressRow
      accessibilityRole="switch"
      accessibilityLabel={joinA11y(label, note)}
      selected={on}
      disabled={disabled}
      onPress={() => onChange(!on)}
      style={styles.row}
    >
      <View style={styles.text}>
        <Text variant="body" weight="semibold" style={disabled ? styles.off : styles.label}>
          {label}
        </Text>
        <Text variant="caption" style={styles.note}>
          {note}
        </Text>
      </View>
      <Switch on={on} />
    </PressRow>
  </Card>
);

const { textColors } = tokens;
const styles = StyleSheet.create({
  row: { minHeight: 60, paddingVertical: 10, paddingHorizontal: 14 },
  text: { flex: 1, gap: 2 },
  label: { color: textColors.primary },
  off: { color: textColors.tertiary },
  note: { color: textColors.secondary },
});
