/** What the start-up asks of a representative's working day. Until the app has field work, there is none to look after. */
export interface FieldDay {
  /** Ends a day that was left open, or the tracking of one that is over. */
  reconcileDayOnBoot(): Promise<unknown>;
  maybeAutoEndDay(): Promise<unknown>;
}

export const fieldDay: FieldDay = {
  reconcileDayOnBoot: async () => undefined,
  maybeAutoEndDay: async () => undefined,
};
