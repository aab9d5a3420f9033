import type { ComponentType } from 'react';

import type { VideoProps } from './port';
import type * as Player from './Video';

let known: ComponentType<VideoProps> | null | undefined;

function load(): ComponentType<VideoProps> | null {
  try {
    return (require('./Video') as typeof Player).Video;
  } catch {
    return null;
  }
}

/** The video player, loaded on first use; null, once and for all, in a build of the app without one. */
export function getVideoModule(): ComponentType<VideoProps> | null {
  if (known === undefined) known = load();
  return known;
}
