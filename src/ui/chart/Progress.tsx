import { tokens } from '@/ui/theme/tokens';

import { GAUGE, STATUS_FILL } from './chartColors';
import { Track } from './Track';

interface Props {
  fill: number | null;
  mark: number | null;
  tone?: string | null;
}

const FILL: Readonly<Record<string, string>> = { up: STATUS_FILL.active, down: GAUGE.red[1] };

/** A bar that shows a sliver even at zero: something is being counted. */
export function Progress({ fill, mark, tone }: Props) {
  const color = FILL[tone ?? ''] ?? tokens.textColors.primary;
  return <Track height={8} fill={fill === null ? 0 : Math.max(2, fill)} color={color} mark={mark} markWidth={3} />;
}
