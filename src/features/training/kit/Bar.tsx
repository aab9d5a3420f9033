import { Track } from '@/ui/chart/Track';

interface Props {
  /** 0 to 1. */
  fill: number;
  track: string;
  colors: readonly [from: string, to: string];
  height?: number;
}

/** Progress, for the eye: the texts beside it say the same. */
export const Bar = ({ fill, track, colors, height = 8 }: Props) => (
  <Track height={height} fill={fill * 100} color={colors} ground={track} />
);
