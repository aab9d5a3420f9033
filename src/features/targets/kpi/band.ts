import { tokens } from '@/ui/theme/tokens';

import type { KpiBand } from '../monthKpi';

const { status, tone } = tokens;

/** How each band is drawn: the ground and the ink of its words, and the colour of its bars. */
export const BAND: Readonly<Record<KpiBand, { readonly fill: string; readonly ink: string; readonly bar: string }>> = {
  red: { ...status.danger, bar: tone.red.fg },
  amber: { ...status.warning, bar: tone.amber.fg },
  green: { ...status.success, bar: tone.green.fg },
};
