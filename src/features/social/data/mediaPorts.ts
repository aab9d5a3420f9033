import type { MediaPutOptions } from '@/core/sync/uploads/mediaPut';

export type MediaKind = 'image' | 'video';

export interface PickedMedia {
  readonly uri: string;
  readonly mime: string;
  /** In bytes. */
  readonly size: number;
  readonly width: number | null;
  readonly height: number | null;
  /** In seconds. */
  readonly duration: number | null;
  readonly name: string | null;
}

export interface SocialUploadPort {
  /** The status of the answer. Without one it rejects with a `MediaPutError`. */
  put(url: string, file: Pick<PickedMedia, 'uri' | 'mime'>, options: MediaPutOptions): Promise<number>;
  uuid(): string;
}

/** A cancelled pick is an empty list. */
export interface SocialMediaPort {
  pick(kind: MediaKind, limit: number): Promise<readonly PickedMedia[]>;
  camera(): Promise<readonly PickedMedia[]>;
  toJpeg(
    uri: string,
    longEdge: number,
    quality: number,
  ): Promise<Pick<PickedMedia, 'uri' | 'size' | 'width' | 'height'>>;
  /** A picture out of a video as a new file; null when it cannot be made. */
  frame(uri: string, seconds: number, maxWidth: number): Promise<PickedMedia | null>;
  /** Only for files that the app made itself. */
  discard(uri: string): void;
}
