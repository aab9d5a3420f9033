export type NotificationPermission = 'granted' | 'denied' | 'undetermined';

/** A channel of Android, which shows no notification without one. */
export interface NotificationChannel {
  readonly id: string;
  readonly name: string;
  /** Milliseconds of rest and of vibration in turn. */
  readonly vibration: readonly number[];
  readonly lightColor: string;
}

/** One that the app raises itself, with a sound. */
export interface LocalNotification {
  readonly title: string;
  readonly body: string;
  /** Comes back with a tap. */
  readonly data: Readonly<Record<string, string>>;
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
  /** On the icon of the app. 0 removes it, with the notifications that a server has sent. */
  setBadge(count: number): Promise<void>;
  show(notification: LocalNotification): Promise<void>;
  /** Once at that time, also when the app is closed; Android may be minutes late. Gives the id to cancel it by. */
  schedule(notification: LocalNotification, atMs: number): Promise<string>;
  cancel(id: string): Promise<void>;
  /** Those that are scheduled, and those that stand in the phone's list. */
  cancelAll(): Promise<void>;
  /** Also tells the tap that started the app. Returns the function that ends the subscription. */
  onTapped(listener: (id: string, data: unknown) => void): () => void;
}
