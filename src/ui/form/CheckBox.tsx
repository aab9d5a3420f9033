import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

/** The drawing alone: the row around it is pressed, and has the role `checkbox`. */
export const CheckBox = ({ on }: { on: boolean }) => (
  <View {...hidden()} style={[styles.box, on ? styles.on : styles.off]}>
    {on && <LeaveIcon name="check" size={14} strokeWidth={2.6} color={tokens.textColors.onFill} />}
  </View>
);

const styles = StyleSheet.create({
  box: { width: 20, height: 20, borderRadius: 6, alignItems: 'center', justifyContent: 'center' },
  on: { backgroundColor: tokens.textColors.blueInk },
  off: { borderWidth: 1.5, borderColor: tokens.line.hair2 },
});
