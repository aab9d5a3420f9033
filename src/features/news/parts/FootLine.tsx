/*
 * Draws one centred line of secondary text with an optional small icon before it, for closing
 * remarks under a post.
 */
import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** A quiet last line. */
export const FootLine = ({ text, icon }: { text: string; icon?: IconName }) => (
  <View style={styles.line}>
    {icon && <LeaveIcon name={icon} size={15} color={tokens.textColors.secondary} />}
    <Text variant="meta" style={styles.text}>
      {text}
    </Text>
  </View>
);

/**
 * `flexShrink` lets a long text wrap beside the icon instead of pushing the row wider.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, paddingHorizontal: 8 },
  text: { flexShrink: 1, textAlign: 'center', color: tokens.textColors.secondary },
});
