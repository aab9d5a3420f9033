import { StyleSheet } from 'react-native';

import { Chevron } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  value: string;
  /** It still has to be chosen. */
  missing?: boolean;
  onPress: () => void;
}

/** What a filter is set to, and the way to its list. */
export const PickLine = ({ label, value, missing = false, onPress }: Props) => (
  <PressRow accessibilityLabel={joinA11y(label, value)} onPress={onPress} style={styles.row}>
    <Text variant="body" style={styles.label}>
      {label}
    </Text>
    <Text variant="label" numberOfLines={1} style={missing ? styles.missing : styles.value}>
      {value}
    </Text>
    <Chevron />
  </PressRow>
);

const { primary, secondary, redInk } = tokens.textColors;
const value = { flexShrink: 1, maxWidth: '55%', color: secondary } as const;
const styles = StyleSheet.create({
  row: { minHeight: 52, paddingHorizontal: 16, paddingVertical: 8, gap: 8 },
  label: { flexGrow: 1, flexShrink: 0, color: primary },
  value,
  missing: { ...value, color: redInk },
});
