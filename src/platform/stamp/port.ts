import type { ReactNode } from 'react';

/** In pixels, whatever the camera gives: the photo is cut to cover it. */
export const STAMPED = { width: 1080, height: 1440, quality: 0.8 } as const;
/** Of the label in the top corner, and of the band along the bottom. */
export const LABEL = { margin: 24, padX: 14, padY: 8, radius: 8, fill: 'rgba(0,0,0,0.55)' } as const;
export const BAND = { padX: 24, padY: 16, fill: 'rgba(0,0,0,0.65)' } as const;
export const LINE_HEIGHT = 1.4;

/** A line of white text. All measures are pixels of the picture. */
export interface StampLine {
  readonly text: string;
  readonly fontFamily: string;
  readonly size: number;
  /** Below the line before it. */
  readonly gap?: number;
  readonly opacity?: number;
  readonly letterSpacing?: number;
}

export interface StampLines {
  readonly label: readonly StampLine[];
  readonly band: readonly StampLine[];
  /** The label and the lines stand at the right. */
  readonly rtl: boolean;
}

export interface Stamp {
  /** A new JPEG in the cache. Rejects when the photo does not load: a stamp on an empty picture would pass for a proof. */
  draw(uri: string, lines: StampLines): Promise<string>;
  /** The phone draws in a view: one host must be mounted while anybody waits. */
  readonly Host: () => ReactNode;
}
