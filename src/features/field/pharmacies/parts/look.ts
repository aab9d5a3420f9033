import { StyleSheet } from 'react-native';

import { tokens } from '@/ui/theme/tokens';

const { textColors } = tokens;

/** What the rows and cards of pharmacies share. */
export const look = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingVertical: 12,
    paddingHorizontal: 14,
  },
  pressed: { opacity: 0.7 },
  grow: { flex: 1, gap: 4 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  card: { gap: 12, padding: 14 },
  baseline: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 12 },
  shrink: { flexShrink: 1 },
  ink: { color: textColors.primary },
  soft: { color: textColors.secondary },
  faint: { color: textColors.tertiary },
  warn: { color: textColors.warningInk },
});
