export interface Jpeg {
  readonly uri: string;
  /** In pixels. */
  readonly width: number;
  readonly height: number;
}

export interface Images {
  /**
   * A new JPEG of the picture, upright, with its longer side no longer than `longEdge`. It is never enlarged. The quality
   * runs from 0 to 1.
   */
  toJpeg(uri: string, longEdge: number, quality: number): Promise<Jpeg>;
}
