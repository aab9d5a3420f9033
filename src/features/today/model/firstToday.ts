import { dayOf, recordOf, textOf } from '@/core/feature/parse';
import { parseJson } from '@/core/storage/vault';

/** Whose first day on this phone it was, and when. */
export const FIRST_TODAY_KEY = 'today.first_shown.v1';

export interface FirstTodayRecord {
  readonly employeeId: string;
  /** In Baghdad. */
  readonly day: string;
}

interface Inputs {
  readonly stored: FirstTodayRecord | null;
  /** Null while there is nothing to show. */
  readonly employeeId: string | null;
  readonly today: string;
  /** How many things wait for the employee. */
  readonly needs: number;
  readonly setupDone: boolean;
}

/** The set-up that has the five screens. */
const SETUP_VERSION = 2;

export const setupDoneForFirstToday = (session: {
  readonly firstRunVersion: number;
  readonly setupCompletedThisSignIn: boolean;
}): boolean => session.firstRunVersion >= SETUP_VERSION && session.setupCompletedThisSignIn;

export function parseFirstTodayRecord(text: string | null): FirstTodayRecord | null {
  const { employeeId: id, day: date } = recordOf(parseJson(text));
  const employeeId = textOf(id);
  const day = dayOf(date);
  return employeeId && day ? { employeeId, day } : null;
}

/** Null when this employee's first day is known already. */
export function firstTodayRecordToWrite({ stored, employeeId, today, setupDone }: Inputs): FirstTodayRecord | null {
  if (!setupDone || !employeeId || stored?.employeeId === employeeId) return null;
  return { employeeId, day: today };
}

/** The whole first day counts, and no day after it. */
export function isFirstToday(inputs: Inputs): boolean {
  const { stored, employeeId, today, needs, setupDone } = inputs;
  if (!setupDone || !employeeId || needs > 0) return false;
  return (firstTodayRecordToWrite(inputs) ?? stored)?.day === today;
}
