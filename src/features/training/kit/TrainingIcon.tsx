import { mirrorChevron } from '@/core/format/direction';
import { Glyph, type GlyphProps } from '@/ui/icon/Glyph';
import { GLYPHS } from '@/ui/icon/glyphs';

const { flame, bolt, trophy, lock, check, spark, award, shield, chat, box, users, book, chart, cross } = GLYPHS;

/** On the grid of the app's other icons, most of which they are. */
export const TRAINING_ICONS = {
  flame,
  bolt,
  trophy,
  star: '<path d="m12 3.4 2.6 5.4 5.9.8-4.3 4.1 1.1 5.9-5.3-2.9-5.3 2.9 1.1-5.9L3.5 9.6l5.9-.8z"/>',
  lock,
  check,
  play: '<path d="M8 5.2v13.6L18.8 12z"/>',
  spark,
  stethoscope:
    '<path d="M6.5 3.5H5v5.3a4.5 4.5 0 0 0 9 0V3.5h-1.5M9.5 13.3v2.2a5 5 0 0 0 10 0v-2.2"/><circle cx="19.5" cy="11" r="2.2"/>',
  award,
  shield,
  chat,
  box,
  users,
  book,
  chart,
  close: cross,
} as const;

export type TrainingIconName = keyof typeof TRAINING_ICONS | 'chevron';

interface Props extends Omit<GlyphProps, 'glyph'> {
  name: TrainingIconName;
  filled?: boolean;
}

export function TrainingIcon({ name, filled = false, strokeWidth = 2, ...look }: Props) {
  const glyph = name === 'chevron' ? mirrorChevron(GLYPHS.chevronRight, GLYPHS.chevronLeft) : TRAINING_ICONS[name];
  return <Glyph {...look} strokeWidth={strokeWidth} glyph={filled ? `<g fill="${look.color}">${glyph}</g>` : glyph} />;
}
