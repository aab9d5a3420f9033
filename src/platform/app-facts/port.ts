/** What the phone says about the installed app and itself. */
export interface AppFacts {
  /** The version that people see, such as 1.4.0. */
  readonly version: string | null;
  /** The number of the build. */
  readonly build: string | null;
  readonly model: string | null;
}
