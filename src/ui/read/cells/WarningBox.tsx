import { StyleSheet, View } from 'react-native';

import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** Something about the figures that the reader has to know. */
export function WarningBox({ text }: { text: string }) {
  return (
    <View style={styles.box}>
      <PulseIcon name="alert" size={18} color={ink} />
      <Text variant="meta" weight="semibold" style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const ink = tokens.textColors.warningInk;
const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    gap: 10,
    paddingVertical: 11,
    paddingHorizontal: 13,
    borderRadius: 14,
    backgroundColor: tokens.surfaces.warningFill,
  },
  text: { flex: 1, color: ink },
});
