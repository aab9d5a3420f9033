import { Track } from '@/ui/chart/Track';
import { tokens } from '@/ui/theme/tokens';

/** `fill` runs from 0 to 1. It turns amber when no seat is left. */
export const SeatTrack = ({ fill }: { fill: number | null }) =>
  fill === null ? null : (
    <Track height={6} fill={Math.round(fill * 100)} color={tokens.tone[fill >= 1 ? 'amber' : 'green'].fg} />
  );
