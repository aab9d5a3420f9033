import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { tokens } from '@/ui/theme/tokens';

/** The drawing of a selection box: the row around it is pressed. */
export function Box({ on }: { on: boolean }) {
  return (
    <View style={[styles.box, on ? styles.on : styles.off]}>
      {on && <LeaveIcon name="check" size={16} strokeWidth={2.6} color={tokens.textColors.onFill} />}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: 26, height: 26, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  on: { backgroundColor: tokens.brand.trust },
  off: { borderWidth: 2, borderColor: tokens.control.ring },
});
