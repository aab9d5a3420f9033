export interface Position {
  readonly coords: {
    readonly latitude: number;
    readonly longitude: number;
    /** The radius in metres that the true place lies within. */
    readonly accuracy: number | null;
    readonly altitude: number | null;
    /** Metres a second. */
    readonly speed: number | null;
    /** Degrees from north. */
    readonly heading: number | null;
  };
  readonly timestamp: number;
  /** An app that fakes places made it. Absent where the phone does not say. */
  readonly mocked?: boolean;
}

export interface LocationPermission {
  readonly granted: boolean;
  /** False: only the phone's settings can change it now. */
  readonly canAskAgain: boolean;
  /** False for "approximate only"; null where the phone does not say. */
  readonly precise: boolean | null;
}

/** The better, the more battery and time it takes. */
export type LocationAccuracy = 'balanced' | 'high' | 'navigation';

export interface WatchOptions {
  readonly accuracy: LocationAccuracy;
  readonly everyMs: number;
  /** No new position before the phone has moved so far. */
  readonly everyMetres: number;
}

export interface UpdateOptions extends WatchOptions {
  /** The notice that stands while the updates run. With it they go on behind other apps and need no further permission. */
  readonly notice: { readonly title: string; readonly body: string; readonly color?: string };
}

/** One wake of a task. */
export interface LocationWake {
  readonly positions: readonly Position[];
  readonly error: string | null;
}

export interface Location {
  /** To use the place while the app is in view. */
  permission(): Promise<LocationPermission>;
  requestPermission(): Promise<LocationPermission>;
  servicesOn(): Promise<boolean>;
  /** Shows the system's prompt. Rejects when the user declines. */
  askForServices(): Promise<void>;
  lastKnown(limits?: { readonly maxAgeMs?: number; readonly accuracyM?: number }): Promise<Position | null>;
  /** May never answer indoors: race it against a timer. */
  current(accuracy: LocationAccuracy): Promise<Position>;
  /** Gives the function that ends the watch. */
  watch(options: WatchOptions, onPosition: (position: Position) => void): Promise<() => void>;
  /** To be called while the app's code loads: the system may start a process without screens, only for this. */
  defineTask(name: string, run: (wake: LocationWake) => Promise<void>): void;
  /** Only while the app is in view: Android refuses to start them from behind. */
  startUpdates(task: string, options: UpdateOptions): Promise<void>;
  hasUpdates(task: string): Promise<boolean>;
  stopUpdates(task: string): Promise<void>;
}
