import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useErrorMark } from './useErrorMark';

/** What is wrong with the field above it, or nothing. */
export function FieldError({ text, id }: { text?: string | null; id?: string }) {
  const mark = useErrorMark(Boolean(text));
  if (!text) return null;
  return (
    <View ref={mark} id={id} accessible accessibilityRole="alert" accessibilityLiveRegion="polite" style={styles.line}>
      <LeaveIcon name="alert" size={16} color={tokens.textColors.redInk} />
      <Text variant="meta" style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: 6, marginTop: 8 },
  text: { flex: 1, color: tokens.textColors.redInk },
});
