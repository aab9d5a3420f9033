import type { GradientStop } from '@/ui/theme/Gradient';

/** The theme gives a gradient as its two ends. */
export const stopsOf = ([from, to]: readonly [string, string]): readonly GradientStop[] => [
  { offset: 0, color: from },
  { offset: 1, color: to },
];
