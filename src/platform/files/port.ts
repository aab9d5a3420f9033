/**
 * The app's own files. A path starts with the folder that holds it: `cache/…` may be emptied by the phone at any time,
 * `documents/…` stays.
 */
export type FilePath = `cache/${string}` | `documents/${string}`;

export interface Files {
  exists(path: FilePath): boolean;
  /** In bytes; 0 if there is no such file. */
  size(path: FilePath): number;
  /** Names of the files and folders directly inside; empty for a folder that does not exist. */
  list(folder: FilePath): string[];
  read(path: FilePath): Uint8Array;
  /** Replaces the file and makes its folders. */
  write(path: FilePath, bytes: Uint8Array): void;
  /** Fetches an address into this file, on the phone without holding it in memory. When it rejects, no file is left. */
  download(url: string, path: FilePath): Promise<void>;
  /** A file or a whole folder, if it exists. */
  remove(path: FilePath): void;
  /** An address that views, players and uploads take. In the browser it stays valid until the page is left. */
  uri(path: FilePath): string;
  /** The bytes behind such an address, or one that a picker gave. */
  readUri(uri: string): Promise<Uint8Array>;
  /**
   * The same without waiting. A browser can do so only for addresses that `uri` gave, so a picker's browser form writes
   * what was picked to `cache/…` first.
   */
  readUriNow(uri: string): Uint8Array;
  /** In bytes; null when there is no such file, or it cannot be read. */
  sizeOfUri(uri: string): number | null;
  /** Deletes a picked or recorded file, if it is still there. */
  removeUri(uri: string): void;
  /** How the address of every file below `cache/` begins. */
  cacheUri(): string;
  freeBytes(): number;
}
