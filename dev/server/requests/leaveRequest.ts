import type { Change, ChangeResult, State } from '../area';
import { type FieldError, refuseFields } from '../http/refuse';
import type { Person } from '../people';
import { ownView, submit } from './request';

const DAY = /^\d{4}-\d{2}-\d{2}$/;

/** Days off. The requester's manager decides, and then HR. */
export function createLeave({ payload }: Change, caller: Person, state: State): ChangeResult {
  const { leave_type, from, to = from, days } = payload;
  const faults: FieldError[] = [];
  if (typeof leave_type !== 'string') faults.push({ field: 'leave_type', code: 'required' });
  if (!DAY.test(String(from))) faults.push({ field: 'from', code: 'required' });
  if (!DAY.test(String(to)) || String(to) < String(from)) faults.push({ field: 'to', code: 'invalid' });
  if (faults.length > 0) refuseFields(faults);
  const length = (Date.parse(String(to)) - Date.parse(String(from))) / 86_400_000 + 1;
  const detail = { ...payload, from, to, working_days: typeof days === 'number' ? days : length };
  const request = submit(state, caller, { type: 'leave', detail, steps: ['manager', 'hr'] });
  const { id, version, status } = request;
  return { id, version, status, data: ownView(state, request) };
}
