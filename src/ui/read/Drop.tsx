import { Pressable, StyleSheet } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { headerPill } from './headerPill';

interface Props {
  label: string;
  /** Read in place of `label`. */
  a11y?: string | null;
  onPress: () => void;
}

/** The current choice out of a list that a press opens. */
export function Drop({ label, a11y, onPress }: Props) {
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={a11y || label} onPress={onPress} style={dropStyle}>
      <Text variant="label" weight="medium" numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <LeaveIcon name="chevd" size={13} strokeWidth={2.2} color={tokens.textColors.tertiary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({ label: { flexShrink: 1, fontSize: 13, color: tokens.textColors.primary } });
const dropStyle = pressDim(0.7, headerPill);
