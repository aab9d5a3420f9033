import { Glyph, type GlyphProps } from '@/ui/pulse/Glyph';
import { PULSE_ICONS } from '@/ui/pulse/icons';
import { LEAVE_GLYPHS } from '@/ui/shared/leaveGlyphs';

const OWN: Readonly<Record<string, string | undefined>> = {
  doc: LEAVE_GLYPHS.doc,
  box: LEAVE_GLYPHS.box,
  plus: PULSE_ICONS.plus,
  share:
    '<path d="M12 15V3.8M7.9 7.7 12 3.8l4.1 3.9"/><path d="M4.2 14v4.1a2.3 2.3 0 0 0 2.3 2.3h11a2.3 2.3 0 0 0 2.3-2.3V14"/>',
  seal: PULSE_ICONS.lock,
  award: LEAVE_GLYPHS.award,
  clipboard: LEAVE_GLYPHS.clipboard,
  target: LEAVE_GLYPHS.target,
};

/** The icons of Today and its neighbours; any other name is one of the shared set. */
export function TodayIcon({ name, ...look }: Omit<GlyphProps, 'glyph'> & { name: string }) {
  return <Glyph glyph={OWN[name] ?? PULSE_ICONS[name]} {...look} />;
}
