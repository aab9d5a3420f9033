/*
 * Looks up the fill, ink and ring colours for the mark that an answer option carries.
 */
import { tokens } from '@/ui/theme/tokens';

import type { Mark } from '../model/questionVM';

interface Look {
  readonly fill: string;
  readonly ink: string;
  /** Around an option that says more than its neighbours. */
  readonly ring: string | null;
}

const { surfaces, tone, textColors, flat } = tokens;

/**
 * Keyed by the whole `Mark` type, so a mark added there does not compile until it has a look here.
 */
const LOOKS: Readonly<Record<Mark, Look>> = {
  idle: { fill: surfaces.card, ink: textColors.primary, ring: null },
  selected: { fill: surfaces.card, ink: textColors.primary, ring: flat.charcoal },
  right: { fill: tone.green.bg, ink: tone.green.ink, ring: tone.green.fg },
  wrong: { fill: '#FDF1F1', ink: tone.red.ink, ring: tone.red.fg },
};

export const markLook = (mark: Mark): Look => LOOKS[mark];
