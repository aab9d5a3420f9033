export type Haptic = 'light' | 'medium' | 'selection' | 'success' | 'warning';

export interface Haptics {
  /** A short buzz that nobody waits for: on a phone that cannot, nothing happens. */
  play(haptic: Haptic): void;
}
