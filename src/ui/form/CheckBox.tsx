import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

/** The drawing alone: the row around it is pressed, and has the role `checkbox`. */
export const CheckBox = ({ on, size = 20, fill = blueInk }: { on: boolean; size?: number; fill?: string }) => (
  <View {...hidden()} style={[styles.box, { width: size, height: size }, on ? { backgroundColor: fill } : styles.off]}>
    {on && <LeaveIcon name="check" size={14} strokeWidth={2.6} color={onFill} />}
  </View>
);

const { blueInk, onFill } = tokens.textColors;
const styles = StyleSheet.create({
  box: { borderRadius: 6, alignItems: 'center', justifyContent: 'center' },
  off: { borderWidth: 1.5, borderColor: tokens.line.hair2 },
});
