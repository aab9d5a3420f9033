import { Glyph, type IconProps } from './Glyph';
import { GLYPHS, type IconName, LIST_GLYPHS } from './glyphs';

const OWN: Readonly<Partial<Record<IconName, string>>> = {
  doc: LIST_GLYPHS.doc,
  share:
    '<path d="M12 15V3.8M7.9 7.7 12 3.8l4.1 3.9"/><path d="M4.2 14v4.1a2.3 2.3 0 0 0 2.3 2.3h11a2.3 2.3 0 0 0 2.3-2.3V14"/>',
};

/** The icon of Today and its neighbours. */
export function TodayIcon({ name, ...look }: IconProps) {
  return <Glyph glyph={OWN[name] ?? GLYPHS[name]} {...look} />;
}
