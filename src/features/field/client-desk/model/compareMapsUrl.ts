/*
 * Builds a maps link from the current pin, if there is one, followed by the wanted pins. No point
 * gives null, one point a search, and more points a walking route.
 */
import type { Point } from '@/core/format/metresBetween';
import { servers } from '@/core/net/servers';

/** Opens the phone's maps at one place, or on a walk past several. */
export function compareMapsUrl(current: Point | null, pins: readonly Point[] = []): string | null {
  const [first, ...rest] = [...(current ? [current] : []), ...pins].map(({ lat, lng }) => `${lat},${lng}`);
  const last = rest.pop();
  if (!first) return null;
  if (!last) return `${servers.outsideMaps}/maps/search/?api=1&query=${first}`;
  // Only the stops between the first and the last go here, so two points have none. Encoding turns
  // 3,4 into 3%2C4.
  const between = rest.length > 0 ? `&waypoints=${encodeURIComponent(rest.join('|'))}` : '';
  return `${servers.outsideMaps}/maps/dir/?api=1&origin=${first}&destination=${last}${between}&travelmode=walking`;
}
