/**
 * When an entry can be read: always after the phone was unlocked once since it started, or only while it is unlocked.
 * Neither kind ever moves to another phone.
 */
export type Accessibility = 'afterFirstUnlock' | 'whenUnlocked';

/** The phone's credential storage. Keys: letters, digits, `.`, `-`, `_`. */
export interface SecureStore {
  getSync(key: string): string | null;
  setSync(key: string, value: string): void;
  /** The value is gone when this returns. */
  deleteSync(key: string): void;
  get(key: string): Promise<string | null>;
  set(key: string, value: string, accessibility: Accessibility): Promise<void>;
  delete(key: string): Promise<void>;
}

/** Thrown by every operation while the phone has not been unlocked since it started. */
export class KeychainLockedError extends Error {
  override name = 'KeychainLockedError';
}
