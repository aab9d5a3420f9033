import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

/** The drawing alone: the row around it is pressed, and has the role. */
export const Tick = ({ on }: { on: boolean }) => (
  <View {...hidden()} style={[styles.tick, on ? styles.on : styles.off]}>
    {on && <LeaveIcon name="check" size={16} color={tokens.textColors.onFill} />}
  </View>
);

const styles = StyleSheet.create({
  tick: { width: 26, height: 26, borderRadius: 13, alignItems: 'center', justifyContent: 'center' },
  on: { backgroundColor: tokens.flat.charcoal },
  off: { borderWidth: 1.5, borderColor: tokens.line.hair2 },
});
