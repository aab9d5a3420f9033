import type { ComponentType } from 'react';

import type { VideoProps } from './port';

let player: ComponentType<VideoProps> | null = null;

/** Tests: what stands in for the player; null, as at first, is a phone without one. */
export function setVideoModule(next: ComponentType<VideoProps> | null): void {
  player = next;
}

export const getVideoModule = (): ComponentType<VideoProps> | null => player;
