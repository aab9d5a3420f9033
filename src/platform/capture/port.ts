import type { View } from 'react-native';

export interface Pixels {
  readonly rgba: Uint8Array | Uint8ClampedArray;
  readonly width: number;
  readonly height: number;
}

/** A picture of a mounted view, scaled to a width in pixels. The view must be opaque and not `collapsable`. */
export type CaptureView = (view: View, width: number) => Promise<Pixels>;

export const heightAt = (width: number, picture: Omit<Pixels, 'rgba'>): number =>
  Math.max(1, Math.round((picture.height * width) / picture.width));
