import { StyleSheet, View } from 'react-native';

import { useErrorMark } from '@/ui/form/useErrorMark';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** An error that concerns the whole screen. Draw it only while there is one. */
export function ErrorBanner({ text }: { text: string }) {
  const ink = tokens.textColors.redInk;
  const mark = useErrorMark(true, { isBanner: true });
  return (
    <View ref={mark} accessible accessibilityRole="alert" accessibilityLiveRegion="polite" style={styles.box}>
      <LeaveIcon name="alert" size={18} color={ink} />
      <Text variant="meta" style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    gap: 10,
    paddingVertical: 12,
    paddingHorizontal: 14,
    borderRadius: 14,
    backgroundColor: '#FDF3F3',
    boxShadow: 'inset 0 0 0 1px rgba(184,4,15,0.22)',
  },
  text: { flex: 1, color: tokens.textColors.redInk },
});
