import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  text: string;
  busy?: boolean;
  tone?: 'faint' | 'bad';
}

/** How a question stands, in one quiet line. */
export const FaintLine = ({ text, busy = false, tone = 'faint' }: Props) => (
  <View accessibilityLiveRegion="polite" style={styles.line}>
    {busy && <ActivityIndicator size="small" color={textColors.tertiary} />}
    <Text variant="meta" weight="regular" style={[styles.text, tone === 'bad' && styles.bad]}>
      {text}
    </Text>
  </View>
);

const { textColors } = tokens;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flex: 1, color: textColors.tertiary },
  bad: { color: textColors.dangerInk },
});
