import { messageOf } from '@/core/report/errorText';
import { reportError } from '@/core/report/report';

const reported = new Set<string>();

/** Once a process: a stored row breaks again each time that its list is made. */
export function reportBroken(where: string, error: unknown): void {
  const fault = `${where} ${messageOf(error)}`;
  if (reported.has(fault)) return;
  reported.add(fault);
  reportError(error, { where });
}

/** Makes one row of a list. One that throws is null and reported: it is stored, and would take the screen at every start. */
export function leftOutIfBroken<Row>(where: string, make: () => Row): Row | null {
  try {
    return make();
  } catch (error) {
    reportBroken(where, error);
    return null;
  }
}
