import { maybeAutoEndDay, reconcileDayOnBoot } from './workday/dayAutoEnd';
import { pruneOldPlannedVisits } from './workday/plannedVisits';

/** What the start-up asks of a representative's working day. */
export interface FieldDay {
  /** Ends a day that was left open, or the tracking of one that is over. */
  reconcileDayOnBoot(): Promise<unknown>;
  maybeAutoEndDay(): Promise<unknown>;
}

export const fieldDay: FieldDay = {
  async reconcileDayOnBoot() {
    await reconcileDayOnBoot();
    pruneOldPlannedVisits();
  },
  maybeAutoEndDay: () => maybeAutoEndDay(),
};
