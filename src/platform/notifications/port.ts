export type NotificationPermission = 'granted' | 'denied' | 'undetermined';

/** A channel of Android, which shows no notification without one. */
export interface NotificationChannel {
  readonly id: string;
  readonly name: string;
  /** Milliseconds of rest and of vibration in turn. */
  readonly vibration: readonly number[];
  readonly lightColor: string;
}

/** Notifications also show while the app is open. */
export interface Notifications {
  /** False on an emulator, which has no push service. */
  readonly isDevice: boolean;
  permission(): Promise<NotificationPermission>;
  /** After a second no the phone asks nobody any more: only its settings help then. */
  mayAsk(): Promise<boolean>;
  /** Asks the user, who may have decided for good already. */
  requestPermission(): Promise<NotificationPermission>;
  /** Creates the channel, or changes it. */
  setChannel(channel: NotificationChannel): Promise<void>;
  /** The address of this phone at the push service. */
  pushToken(): Promise<string>;
  /** Pushes to that address reach the phone no more. */
  unregister(): Promise<void>;
  /** On the icon of the app; 0 removes it. */
  setBadge(count: number): Promise<void>;
  /** Also tells the tap that started the app. Returns the function that ends the subscription. */
  onTapped(listener: (id: string, data: unknown) => void): () => void;
}
