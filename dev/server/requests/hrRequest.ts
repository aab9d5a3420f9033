import { ADDRESSEE_MAX, HR_BODY_MAX, PASSPORT_NUMBER_MAX } from '../../../src/features/requests/data/limits';
import type { Change, ChangeResult, State } from '../area';
import { filesOf } from '../core/files';
import { type FieldError, refuseFields } from '../http/refuse';
import type { Person, Words } from '../people';
import { ownView, submit } from './request';

const KINDS: Readonly<Record<string, Words>> = {
  salary_certificate: { ar: 'تأييد راتب', en: 'Salary certificate' },
  work_certificate: { ar: 'تأييد عمل', en: 'Work certificate' },
  employment_letter: { ar: 'كتاب استمرار بالعمل', en: 'Employment letter' },
  experience_letter: { ar: 'شهادة خبرة', en: 'Experience letter' },
  data_correction: { ar: 'تصحيح بيانات', en: 'Data correction' },
  other: { ar: 'طلب آخر', en: 'Other request' },
};
const LONGEST = { body: HR_BODY_MAX, addressed_to: ADDRESSEE_MAX, passport_number: PASSPORT_NUMBER_MAX } as const;

const isText = (value: unknown): value is string => typeof value === 'string' && value.trim() !== '';

function faultsIn({ payload }: Change, caller: Person, state: State): readonly FieldError[] {
  const faults: FieldError[] = [];
  const { kind, body, passport_file_id: passport } = payload;
  if (typeof kind !== 'string' || !(kind in KINDS))
    faults.push({ field: 'kind', code: isText(kind) ? 'invalid' : 'required' });
  if ((kind === 'other' || kind === 'data_correction') && !isText(body))
    faults.push({ field: 'body', code: 'required' });
  for (const [field, longest] of Object.entries(LONGEST))
    if (isText(payload[field]) && payload[field].length > longest) faults.push({ field, code: 'too_long' });
  const { passport_issued_on: issued, passport_expires_on: expires } = payload;
  if (isText(issued) && isText(expires) && expires <= issued)
    faults.push({ field: 'passport_expires_on', code: 'invalid' });
  if (isText(passport)) {
    const file = filesOf(state).get(passport);
    if (!file?.complete || file.owner !== caller.id) faults.push({ field: 'passport_file_id', code: 'not_found' });
  }
  return faults;
}

export function createHrRequest(change: Change, caller: Person, state: State): ChangeResult {
  const faults = faultsIn(change, caller, state);
  if (faults.length > 0) refuseFields(faults);
  const title = KINDS[String(change.payload['kind'])];
  const request = submit(state, caller, { type: 'hr_request', title, detail: change.payload, steps: ['hr'] });
  const { id, version, status } = request;
  return { id, version, status, data: ownView(state, request) };
}
