import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

/** The drop-downs and chips of a header. */
export const PillRow = ({ children }: PropsWithChildren) => <View style={styles.row}>{children}</View>;

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 } });
