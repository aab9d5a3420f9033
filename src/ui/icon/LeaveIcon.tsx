import { Glyph, type IconProps } from './Glyph';
import { GLYPHS, LIST_GLYPHS } from './glyphs';

/** The icon of lists and forms. */
export function LeaveIcon({ name, ...look }: IconProps) {
  return <Glyph glyph={LIST_GLYPHS[name] ?? GLYPHS[name]} {...look} />;
}
