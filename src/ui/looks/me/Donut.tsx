import Svg, { Circle } from 'react-native-svg';

import { tokens } from '@/ui/theme/tokens';

const RADIUS = 14;
const AROUND = 2 * Math.PI * RADIUS;
const ring = { cx: 18, cy: 18, r: RADIUS, strokeWidth: 4, fill: 'none' } as const;

/** How much of the ring is drawn, and the gap after it. */
export const donutDash = (pct: number): string =>
  [AROUND * Math.min(1, Math.max(0, pct)), AROUND].map((length) => length.toFixed(1)).join(' ');

/** A share, as a ring that begins at the top. */
export function Donut({ pct, warn = false }: { pct: number; warn?: boolean }) {
  return (
    <Svg width={92} height={92} viewBox="0 0 36 36" style={{ transform: [{ rotate: '-90deg' }] }}>
      <Circle {...ring} stroke={tokens.tint.track} />
      <Circle
        {...ring}
        stroke={warn ? '#D89A2B' : tokens.brand.trust}
        strokeLinecap="round"
        strokeDasharray={donutDash(pct)}
      />
    </Svg>
  );
}
