import { StyleSheet } from 'react-native';

import { tokens } from '@/ui/theme/tokens';

const { textColors, surfaces, tint } = tokens;

/** What the rows of the day reports share. */
export const look = StyleSheet.create({
  card: { marginBottom: 8, borderRadius: 18, backgroundColor: surfaces.card },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 4 },
  column: { flex: 1, gap: 3 },
  noteBox: { paddingVertical: 8, paddingHorizontal: 12, borderRadius: 12, backgroundColor: tint.blue },
  pressed: { opacity: 0.7 },
  ink: { flexShrink: 1, color: textColors.primary },
  soft: { color: textColors.secondary },
  faint: { color: textColors.tertiary },
});
