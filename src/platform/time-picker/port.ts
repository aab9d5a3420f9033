export interface TimeOfDay {
  /** 0 to 23. */
  readonly hour: number;
  readonly minute: number;
}

export interface TimePicker {
  /** Opens the system's clock, with 24 hours, at `from`. Null when the user dismisses it. */
  pick(from: TimeOfDay): Promise<TimeOfDay | null>;
}
