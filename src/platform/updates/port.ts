/** Sends new script bundles to builds that are installed already. */
export interface Updates {
  /** False in a build that takes none. */
  readonly enabled: boolean;
  check(): Promise<{ readonly isAvailable: boolean }>;
  /** Downloads the newest bundle for the next start. `isNew` is false when it turns out to be the running one. */
  fetch(): Promise<{ readonly isNew: boolean }>;
  /** Whether a downloaded bundle waits for the next start. */
  isPending(): boolean;
  /** Tells when that may have changed. Returns the function that ends the subscription. */
  subscribe(changed: () => void): () => void;
}
