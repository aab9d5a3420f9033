import { quietly } from '@/core/async/quietly';
import { location } from '@/platform/location/location';
import type { Position, WatchOptions } from '@/platform/location/port';

/** It asks for no permission. Gives the function that ends the watch, also one that is still starting. */
export function watchIfAllowed(options: WatchOptions, hear: (position: Position) => void): () => void {
  let isWanted = true;
  let endWatch: (() => void) | null = null;
  void quietly(async () => {
    if (!(await location.permission()).granted || !isWanted) return;
    endWatch = await location.watch(options, (position) => isWanted && hear(position));
    if (!isWanted) endWatch();
  });
  return () => {
    isWanted = false;
    endWatch?.();
  };
}
