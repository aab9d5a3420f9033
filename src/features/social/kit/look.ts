import { StyleSheet } from 'react-native';

import { tokens } from '@/ui/theme/tokens';

const { textColors, line } = tokens;

/** The few styles that the desk's parts share. */
export const look = StyleSheet.create({
  primary: { color: textColors.primary },
  secondary: { color: textColors.secondary },
  tertiary: { color: textColors.tertiary },
  red: { color: textColors.redInk },
  centred: { textAlign: 'center' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  wrap: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 6 },
  shrink: { flexShrink: 1 },
  fill: { flex: 1 },
  column: { flex: 1, gap: 4 },
  stack: { gap: 10 },
  form: { gap: 20 },
  sheetFoot: { gap: 8 },
  /** The end of a tab scrolls clear of the floating button. */
  aboveFab: { paddingBottom: 64 },
  row: { paddingHorizontal: 14, paddingVertical: 12, minHeight: 52 },
  inset: { padding: 14, gap: 8 },
  hairline: { borderTopWidth: 1, borderTopColor: line.hair },
  picture: { width: '100%', height: '100%' },
});
