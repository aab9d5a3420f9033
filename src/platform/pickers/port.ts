/** What a picker tells of a file. The address can be read at once. */
export interface ChosenFile {
  readonly uri: string;
  readonly mime: string | null;
  /** In bytes. */
  readonly size: number | null;
  readonly name: string | null;
  /** Of a video, when the phone tells. */
  readonly durationMs?: number | null;
  /** Of a picture or a video, in pixels, when the phone tells. */
  readonly width?: number | null;
  readonly height?: number | null;
}

export interface PhotoOptions {
  /** The user cuts a square out of it first. Only for a single photo. */
  readonly square?: boolean;
  /** The same in any shape. */
  readonly crop?: boolean;
  /** From 0 to 1; without it the photo stays as it is. */
  readonly quality?: number;
}

export interface VideoOptions {
  /** The user shortens a longer one, or stops recording there. Without it a video comes as it is. */
  readonly maxSeconds?: number;
}

export interface Limits {
  /** How many files; one unless given. */
  readonly limit?: number;
  /** A larger file may come with its size and no address. The caller refuses it by its size. */
  readonly maxBytes?: number;
}

/** Cancelling gives an empty list. Photos come whole, without their notes on place and camera. */
export interface Pickers {
  /** Asks the user when needed. */
  allowCamera(): Promise<boolean>;
  allowLibrary(): Promise<boolean>;
  takePhoto(options: PhotoOptions): Promise<readonly ChosenFile[]>;
  /** In the order of choice. */
  choosePhotos(options: PhotoOptions & { readonly limit: number }): Promise<readonly ChosenFile[]>;
  /** One video at most. */
  recordVideo(options: VideoOptions): Promise<readonly ChosenFile[]>;
  chooseVideo(options: VideoOptions): Promise<readonly ChosenFile[]>;
  /** Photos and videos together, in full quality and uncut. */
  chooseMedia(options: Limits & { readonly kinds: readonly ('image' | 'video')[] }): Promise<readonly ChosenFile[]>;
  /** Not every build of the app has the picker of documents. */
  hasDocuments(): boolean;
  chooseDocuments(mimes: readonly string[], limits?: Limits): Promise<readonly ChosenFile[]>;
}
