import { Glyph, type GlyphProps } from '@/ui/pulse/Glyph';
import { PULSE_ICONS } from '@/ui/pulse/icons';

import { LEAVE_GLYPHS } from './leaveGlyphs';

type Props = Omit<GlyphProps, 'glyph'> & { name: string };

/** One component for both icon sets; a drawing of this set wins over one of the same name. */
export function LeaveIcon({ name, ...look }: Props) {
  return <Glyph glyph={LEAVE_GLYPHS[name] ?? PULSE_ICONS[name]} {...look} />;
}
