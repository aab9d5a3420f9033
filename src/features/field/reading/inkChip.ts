/*
 * Sets the look of a filter chip at rest and when chosen, in the theme's colours.
 */
import type { ChipSkin } from '@/ui/form/Chip';
import { tokens } from '@/ui/theme/tokens';

const { textColors, surfaces, line } = tokens;
/**
 * Shared by both states, so choosing a chip does not change its size. The radius is half the least
 * height, which rounds the ends fully.
 */
const box = { minHeight: 36, paddingHorizontal: 14, borderWidth: 1, borderRadius: 18 } as const;

/** The chip of the reports' filters: dark when chosen. */
export const INK_CHIP: ChipSkin = {
  variant: 'caption',
  lines: 1,
  rest: {
    box: { ...box, borderColor: line.hair2, backgroundColor: surfaces.card },
    text: { color: textColors.primary },
    weight: 'semibold',
  },
  chosen: {
    box: { ...box, borderColor: textColors.primary, backgroundColor: textColors.primary },
    text: { color: textColors.onFill },
    weight: 'semibold',
  },
};
