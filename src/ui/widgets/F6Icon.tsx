import { Glyph, type GlyphProps } from '@/ui/pulse/Glyph';
import { PULSE_ICONS } from '@/ui/pulse/icons';
import { LEAVE_GLYPHS } from '@/ui/shared/leaveGlyphs';

const OWN: Readonly<Record<string, string | undefined>> = {
  share: PULSE_ICONS.share,
  mail: '<rect x="3.4" y="5.4" width="17.2" height="13.2" rx="2.8"/><path d="m4.5 7.7 6.1 4.8a2.3 2.3 0 0 0 2.8 0l6.1-4.8"/>',
  qr: LEAVE_GLYPHS.qr,
  copy: '<rect x="8.8" y="8.8" width="11.4" height="11.4" rx="2.6"/><path d="M5.7 15.2a2 2 0 0 1-1.9-2V6.4a2.6 2.6 0 0 1 2.6-2.6h6.8a2 2 0 0 1 2 1.9"/>',
  shield:
    '<path d="M12 3.3 5 5.9v5.2c0 4.4 2.8 7.7 7 9.6 4.2-1.9 7-5.2 7-9.6V5.9Z"/><path d="m8.9 11.9 2.3 2.3 4-4.4"/>',
  link: '<path d="M10.3 13.7a3.9 3.9 0 0 0 5.5 0l3-3a3.9 3.9 0 0 0-5.5-5.5l-1.2 1.2"/><path d="M13.7 10.3a3.9 3.9 0 0 0-5.5 0l-3 3a3.9 3.9 0 0 0 5.5 5.5l1.2-1.2"/>',
  card: '<rect x="2.9" y="5" width="18.2" height="14" rx="2.8"/><circle cx="8.5" cy="10.1" r="1.9"/><path d="M5.6 15.8c.3-1.8 1.4-2.7 2.9-2.7s2.6.9 2.9 2.7M14.5 10.2H18M14.5 13.8H18"/>',
  users: LEAVE_GLYPHS.users,
  search: LEAVE_GLYPHS.search,
};

/** The icons of people and cards; any other name is one of the shared set. */
export function F6Icon({ name, ...look }: Omit<GlyphProps, 'glyph'> & { name: string }) {
  return <Glyph glyph={OWN[name] ?? PULSE_ICONS[name]} {...look} />;
}
