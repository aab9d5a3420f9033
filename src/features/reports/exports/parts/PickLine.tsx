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
  /** The label goes to a second line before the value is cut. */
  wraps?: boolean;
  onPress: () => void;
}

/** What a filter is set to, and the way to its list. */
export const PickLine = ({ label, value, missing = false, wraps = false, onPress }: Props) => (
  <PressRow accessibilityLabel={joinA11y(label, value)} onPress={onPress} style={styles.row}>
    <Text variant="body" style={[styles.label, wraps && styles.wraps]}>
      {label}
    </Text>
    <Text variant="label" numberOfLines={1} style={[styles.value, missing && styles.missing, wraps && styles.whole]}>
      {value}
    </Text>
    <Chevron />
  </PressRow>
);

const { primary, secondary, redInk } = tokens.textColors;
const styles = StyleSheet.create({
  row: { minHeight: 52, paddingHorizontal: 16, paddingVertical: 8, gap: 8 },
  label: { flexGrow: 1, flexShrink: 0, color: primary },
  value: { flexShrink: 1, maxWidth: '55%', color: secondary },
  missing: { color: redInk },
  wraps: { flexShrink: 1 },
  whole: { flexShrink: 0 },
});
