import type { FilePath } from '../files/port';

export interface ShareOptions {
  readonly mime: string;
  /** The same for phones that know files by type identifiers. */
  readonly uti?: string;
  /** Of the dialog. */
  readonly title?: string;
}

export interface Sharing {
  isAvailable(): Promise<boolean>;
  /** Hands a file to another app, under its own name. Settles when the user is back; the file may then be deleted. */
  share(path: FilePath, options: ShareOptions): Promise<void>;
  /** Hands words or an address to another app. Nobody tells whether the user sent them. */
  shareText(text: string): Promise<void>;
}
