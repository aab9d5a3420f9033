import { StyleSheet } from 'react-native';

import { tokens } from '@/ui/theme/tokens';

const hairline = { borderTopWidth: 1, borderTopColor: tokens.line.hair } as const;

/** The few arrangements that all pages of the area are made of. */
export const layout = StyleSheet.create({
  page: { gap: 12, paddingBottom: 24 },
  stack: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, rowGap: 6 },
  days: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  grow: { flex: 1, minWidth: 0 },
  hairline,
  /** One of several things in a card. */
  apart: { ...hairline, gap: 6, paddingTop: 10 },
  pressRow: { ...hairline, minHeight: 52, paddingVertical: 6 },
});
