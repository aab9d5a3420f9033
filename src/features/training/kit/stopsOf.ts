import type { GradientStop } from '@/ui/theme/Gradient';

/** From one colour to another. */
export const stopsOf = (from: string, to: string): readonly GradientStop[] => [
  { offset: 0, color: from },
  { offset: 1, color: to },
];
