import { mirrorChevron } from '@/core/format/direction';
import { Glyph, type GlyphProps } from '@/ui/icon/Glyph';
import { GLYPHS } from '@/ui/icon/glyphs';

import { TRAINING_ICONS } from '../../kit/TrainingIcon';

const { heart, image, doctor, alert } = GLYPHS;
const { close, check, play, bolt, flame } = TRAINING_ICONS;
const ICONS = { close, heart, check, play, image, doctor, alert, bolt, flame };

interface Props extends Omit<GlyphProps, 'glyph'> {
  name: keyof typeof ICONS | 'back';
  fill?: string;
}

export function PlayerIcon({ name, fill, strokeWidth = 2, ...look }: Props) {
  const glyph = name === 'back' ? mirrorChevron(GLYPHS.chevronLeft, GLYPHS.chevronRight) : ICONS[name];
  return <Glyph {...look} strokeWidth={strokeWidth} glyph={fill ? `<g fill="${fill}">${glyph}</g>` : glyph} />;
}
