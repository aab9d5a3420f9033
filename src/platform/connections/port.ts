/** The connections that the phone's HTTP client keeps open. */
export interface Connections {
  /** False in a build that cannot close them. */
  readonly available: boolean;
  /** The next request opens a new one. `hard` also gives up the requests that are on their way. */
  reset(hard: boolean): void;
}
