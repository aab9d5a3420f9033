import { StyleSheet, View } from 'react-native';

import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

/** The hairline between rows. The default inset begins under the text beside a tile, 0 is for a card with a padding of its own. */
export function Divider({ inset = 62 }: { inset?: number }) {
  const { flat } = useFinish();
  return <View style={flat ? styles.flat : [styles.raised, { marginStart: inset, marginEnd: Math.min(inset, 14) }]} />;
}

const styles = StyleSheet.create({
  // the colour is as dark as the ring of a field needs; between rows it is to be felt, not read
  flat: { height: 1, backgroundColor: tokens.flat.hairFlat, opacity: 0.35 },
  raised: { height: 1, backgroundColor: tokens.line.hair },
});
