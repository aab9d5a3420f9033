import { errorName } from '@/core/report/errorText';

/** The field day's tracking of a representative, which stands far above this folder and fills this in. */
interface TrackingPort {
  setTrackedRep(employeeId: string): void;
  clearTrackedRep(): void;
  /** Ends the background task alone; the day stays as it is. */
  stopTrackingTaskOnly(): Promise<void>;
}

let port: TrackingPort | null = null;

export function setTrackingPort(next: TrackingPort | null): void {
  port = next;
}

/** Tracking never fails the step that asks for it. */
async function quietly(work: (tracking: TrackingPort) => void | Promise<void>): Promise<void> {
  try {
    if (port) await work(port);
  } catch (error) {
    console.warn('[tracking]', errorName(error));
  }
}

export const setTrackedRep = (employeeId: string): void =>
  void quietly((tracking) => tracking.setTrackedRep(employeeId));
export const clearTrackedRep = (): void => void quietly((tracking) => tracking.clearTrackedRep());
export const stopTrackingTaskOnly = (): Promise<void> => quietly((tracking) => tracking.stopTrackingTaskOnly());
