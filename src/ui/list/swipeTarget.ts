import { isRtl } from '@/core/format/direction';

const SWIPE = 60;

/** The card that a swipe leads to. Forward is the way one reads: rightwards in Arabic. */
export function swipeTarget(index: number, count: number, dx: number, rtl: boolean = isRtl()): number | null {
  if (Math.abs(dx) <= SWIPE) return null;
  const to = index + (dx < 0 === rtl ? -1 : 1);
  return to >= 0 && to < count ? to : null;
}
