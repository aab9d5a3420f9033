import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

/** The padding of every sheet's content. */
export function SheetBody({ children }: PropsWithChildren) {
  return <View style={styles.body}>{children}</View>;
}

const styles = StyleSheet.create({
  body: { gap: 10, paddingTop: 8, paddingBottom: 12, paddingHorizontal: 20 },
});
