import { Track } from './Track';

/** A thin bar inside a row. */
export function MiniTrack({ fill, color }: { fill: number; color: string }) {
  return <Track height={5} fill={fill} color={color} />;
}
