import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

/** The gaps of a `CrmScroll`, for the head and the items of a `LongList`. */
export const ListPad = ({ children }: PropsWithChildren) => <View style={styles.pad}>{children}</View>;

const styles = StyleSheet.create({ pad: { gap: 12, paddingBottom: 10 } });
