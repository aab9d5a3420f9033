/** Work that the system lets the app do now and then while nobody looks at it. */
export interface BackgroundTasks {
  /**
   * `run` answers whether it went well. To be called while the app's code loads: the system may start a process without
   * screens, only for this.
   */
  define(name: string, run: () => Promise<boolean>): void;
  /** The user or the system has forbidden it. */
  isRestricted(): Promise<boolean>;
  isRegistered(name: string): Promise<boolean>;
  /** From now on, also after a restart of the phone, and not more often than every `minutes`. */
  register(name: string, minutes: number): Promise<void>;
  unregister(name: string): Promise<void>;
}
