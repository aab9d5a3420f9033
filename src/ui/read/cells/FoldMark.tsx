import { View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { tokens } from '@/ui/theme/tokens';

/** The arrow of a group: down while it is folded, up while it is open. */
export const FoldMark = ({ open }: { open: boolean }) => (
  <View style={open && { transform: [{ rotate: '180deg' }] }}>
    <LeaveIcon name="chevd" size={18} color={tokens.textColors.tertiary} />
  </View>
);
