import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { StillWhileSending } from '@/ui/form/StillWhileSending';

/** Puts its children side by side. */
export const Across = ({ children }: PropsWithChildren) => <View style={styles.across}>{children}</View>;
/** Takes the room that is left in a line. */
export const Grow = ({ children }: PropsWithChildren) => <View style={styles.grow}>{children}</View>;
/** Puts its children at the end of a line. */
export const AtEnd = ({ children }: PropsWithChildren) => <View style={styles.end}>{children}</View>;
export const Wrap = ({ children }: PropsWithChildren) => <View style={styles.wrap}>{children}</View>;
/** The fields of a page that is a form. */
export const Fields = ({ children }: PropsWithChildren) => (
  <StillWhileSending style={styles.fields}>{children}</StillWhileSending>
);
export const Column = ({ children }: PropsWithChildren) => <View style={styles.column}>{children}</View>;

const styles = StyleSheet.create({
  across: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1, gap: 2 },
  end: { alignItems: 'flex-end', gap: 2 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  column: { gap: 10 },
  fields: { gap: 12 },
});
