import { StyleSheet } from 'react-native';

import { GX } from '@/ui/looks/glass/gx';

import { SOFT_INK } from './ink';

/** The styles that the field's screens share. */
export const look = StyleSheet.create({
  ink: { color: GX.label },
  soft: { color: SOFT_INK },
  white: { color: '#FFFFFF' },
  grow: { flex: 1, minWidth: 0 },
  name: { flexShrink: 1, color: GX.label },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 7 },
  stack: { gap: 12 },
  row: { minHeight: 56, gap: 10, paddingVertical: 8, paddingHorizontal: 12 },
  /** It belongs to the choice before, and the answer to this one is on its way. */
  dimmed: { opacity: 0.5 },
  divided: { borderTopWidth: 1, borderTopColor: GX.sep },
  plate: { borderWidth: 1, borderRadius: 16, borderColor: GX.sep, backgroundColor: '#FFFFFF' },
});
