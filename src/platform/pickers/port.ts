/** What a picker tells of a file. The address can be read at once. */
export interface ChosenFile {
  readonly uri: string;
  readonly mime: string | null;
  /** In bytes. */
  readonly size: number | null;
  readonly name: string | null;
}

export interface PhotoOptions {
  /** The user cuts a square out of it first. Only for a single photo. */
  readonly square?: boolean;
}

/** Cancelling gives an empty list. Photos come whole, without their notes on place and camera. */
export interface Pickers {
  /** Asks the user when needed. */
  allowCamera(): Promise<boolean>;
  takePhoto(options: PhotoOptions): Promise<readonly ChosenFile[]>;
  /** In the order of choice. */
  choosePhotos(options: PhotoOptions & { readonly limit: number }): Promise<readonly ChosenFile[]>;
  /** Not every build of the app has the picker of documents. */
  hasDocuments(): boolean;
  chooseDocuments(mimes: readonly string[]): Promise<readonly ChosenFile[]>;
}
