export type BiometricKind = 'fingerprint' | 'face' | 'iris';

export interface BiometricPrompt {
  readonly message: string;
  /** On the button that gives up. */
  readonly cancel: string;
  /** Whether the phone's own passcode will do as well. */
  readonly passcode: boolean;
}

export interface Biometrics {
  hasHardware(): Promise<boolean>;
  kinds(): Promise<readonly BiometricKind[]>;
  isEnrolled(): Promise<boolean>;
  /** Null when it is the phone's owner, or else the phone's word for what went wrong: `user_cancel`, `lockout`, … */
  authenticate(prompt: BiometricPrompt): Promise<string | null>;
}
