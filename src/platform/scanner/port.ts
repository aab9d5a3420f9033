/** What the phone's scanner answers; `scanNative` makes sense of it. */
export interface ScanAnswer {
  readonly status?: string;
  readonly scannedImages?: readonly unknown[];
}

export interface Scanner {
  /** Cropped pages as image files, in page order. */
  scan(options: { readonly maxPages: number; readonly quality: number }): Promise<ScanAnswer>;
}

/** Null in a build without a scanner. */
export type GetScanner = () => Scanner | null;
