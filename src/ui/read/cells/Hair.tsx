import { StyleSheet, View } from 'react-native';

import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

/** The line above every row of a run but the first. */
export function Hair({ show }: { show: boolean }) {
  const { flat } = useFinish();
  return show ? <View style={flat ? styles.flat : styles.raised} /> : null;
}

const hair = { height: 1, marginHorizontal: 14 } as const;
const styles = StyleSheet.create({
  // as between the rows of the shared set: to be felt, not read
  flat: { ...hair, backgroundColor: tokens.flat.hairFlat, opacity: 0.35 },
  raised: { ...hair, backgroundColor: tokens.line.hair },
});
