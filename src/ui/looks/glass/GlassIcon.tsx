import { Glyph } from '@/ui/icon/Glyph';

import { GLASS_GLYPHS, type GlassIconName } from './glassGlyphs';

interface Props {
  name: GlassIconName;
  size: number;
  color: string;
}

/** An icon of the glass look. One that is missing goes into the table of drawings. */
export function GlassIcon({ name, size, color }: Props) {
  // from the set's grid of 512 to the app's of 24
  const glyph = `<g transform="scale(0.046875)" stroke-width="32">${GLASS_GLYPHS[name].replaceAll('INK', color)}</g>`;
  return <Glyph glyph={glyph} size={size} color={color} />;
}
