import { Glyph, type IconProps } from './Glyph';
import { GLYPHS } from './glyphs';

/** The icon of pages, buttons and sheets. */
export function PulseIcon({ name, ...look }: IconProps) {
  return <Glyph glyph={GLYPHS[name]} {...look} />;
}
