export interface UploadOptions {
  headers: Readonly<Record<string, string>>;
  signal?: AbortSignal;
  /** The employee waits for it, so the phone stays lit. */
  isAwaited?: boolean;
  /** In bytes. */
  onProgress?(sent: number, total: number): void;
}

export interface Upload {
  /** Sends the file at a local address as the body of a PUT. Answers any HTTP status; throws when no answer came. */
  put(url: string, localUri: string, options: UploadOptions): Promise<number>;
}
