import { ADDRESSEE_MAX, HR_BODY_MAX, PASSPORT_NUMBER_MAX } from '../../../src/features/requests/data/limits';
import type { Change, ChangeResult, State } from '../area';
import { filesOf } from '../core/files';
import { type FieldError, refuseFields } from '../http/refuse';
import type { Person, Words } from '../people';
import { bonusDetail, bonusFaults, bringToOwner } from './bonusChange';
import { BONUS_CHANGE, ownView, submit } from './request';

const KINDS: Readonly<Record<string, Words>> = {
  salary_certificate: { ar: 'تأييد راتب', en: 'Salary certificate' },
  work_certificate: { ar: 'تأييد عمل', en: 'Work certificate' },
  employment_letter: { ar: 'كتاب استمرار بالعمل', en: 'Employment letter' },
  experience_letter: { ar: 'شهادة خبرة', en: 'Experience letter' },
  data_correction: { ar: 'تصحيح بيانات', en: 'Data correction' },
  other: { ar: 'طلب آخر', en: 'Other request' },
  [BONUS_CHANGE]: { ar: 'تغيير بونص', en: 'Bonus change' },
};
const LONGEST = { body: HR_BODY_MAX, addressed_to: ADDRESSEE_MAX, passport_number: PASSPORT_NUMBER_MAX } as const;

const NEEDS_BODY: ReadonlySet<unknown> = new Set(['other', 'data_correction', BONUS_CHANGE]);

const isText = (value: unknown): value is string => typeof value === 'string' && value.trim() !== '';

function faultsIn({ payload }: Change, caller: Person, state: State): readonly FieldError[] {
  const faults: FieldError[] = [];
  const { kind, body, passport_file_id: passport } = payload;
  if (typeof kind !== 'string' || !(kind in KINDS))
    faults.push({ field: 'kind', code: isText(kind) ? 'invalid' : 'required' });
  if (NEEDS_BODY.has(kind) && !isText(body)) faults.push({ field: 'body', code: 'required' });
  if (kind === BONUS_CHANGE) faults.push(...bonusFaults(payload, caller));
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
  const { payload } = change;
  const title = KINDS[String(payload['kind'])];
  const isBonus = payload['kind'] === BONUS_CHANGE;
  const request = submit(state, caller, {
    type: 'hr_request',
    title,
    detail: isBonus ? bonusDetail(payload, caller) : payload,
    steps: [isBonus ? 'owner' : 'hr'],
  });
  if (isBonus) bringToOwner(state, request, caller, payload);
  const { id, version, status } = request;
  return { id, version, status, data: ownView(state, request) };
}
