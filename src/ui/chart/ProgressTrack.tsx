import { tokens } from '@/ui/theme/tokens';

import type { ColorPair } from './chartColors';
import { Track } from './Track';

const BLUE: ColorPair = [tokens.brand.blueMid, tokens.brand.trust];

interface Props {
  /** In percent. */
  fill: number | null;
  /** The expected pace, in percent. */
  marker?: number | null;
  colors?: ColorPair;
}

/** The progress bar of a card that is about one figure. */
export function ProgressTrack({ fill, marker, colors = BLUE }: Props) {
  return <Track height={10} fill={fill ?? 0} color={colors} mark={marker} markWidth={3} />;
}
