import { StyleSheet, View } from 'react-native';

import { tokens } from '@/ui/theme/tokens';

/** An event's colour, at the start of its row. */
export const ColourBar = ({ colour }: { colour: string | null }) => (
  <View style={[styles.bar, { backgroundColor: colour ?? tokens.tone.stone.ink }]} />
);

const styles = StyleSheet.create({ bar: { alignSelf: 'stretch', width: 4, borderRadius: 2 } });
