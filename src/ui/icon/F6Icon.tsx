import { Glyph, type IconProps } from './Glyph';
import { GLYPHS, type IconName, LIST_GLYPHS } from './glyphs';

const OWN: Readonly<Partial<Record<IconName, string>>> = { search: LIST_GLYPHS.search };

/** The icon of people and cards. */
export function F6Icon({ name, ...look }: IconProps) {
  return <Glyph glyph={OWN[name] ?? GLYPHS[name]} {...look} />;
}
