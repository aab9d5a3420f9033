/** What the phone says about the installed app and itself. */
export interface AppFacts {
  /** What the app is installed as, such as com.example.tarvo. */
  readonly id: string;
  /** The version that people see, such as 1.4.0. */
  readonly version: string | null;
  /** The number of the build. */
  readonly build: string | null;
  readonly model: string | null;
}
