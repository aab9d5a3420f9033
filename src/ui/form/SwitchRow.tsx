import { StyleSheet } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Switch } from './Switch';

interface Props {
  label: string;
  on: boolean;
  onChange: (on: boolean) => void;
  /** In place of the bell. */
  icon?: IconName;
}

/** Whether others are to be told: a card with a bell and a switch. */
export function SwitchRow({ label, on, onChange, icon = 'bell' }: Props) {
  return (
    <PulseCard>
      <PressRow
        accessibilityRole="switch"
        accessibilityLabel={label}
        selected={on}
        onPress={() => onChange(!on)}
        style={styles.row}
      >
        <LeaveIcon name={icon} size={18} color={tokens.textColors.secondary} />
        <Text variant="body" style={styles.label}>
          {label}
        </Text>
        <Switch on={on} />
      </PressRow>
    </PulseCard>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 56, paddingHorizontal: 14, paddingVertical: 8 },
  label: { flex: 1, color: tokens.textColors.primary },
});
