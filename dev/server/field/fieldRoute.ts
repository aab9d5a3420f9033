import type { Ask, State } from '../area';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { type Person, above, personOf } from '../people';

export const hasCrm = ({ entitlements }: Person): boolean => entitlements.includes('crm');

/** A route for those with the right to field work. */
export const fieldRoute: typeof signedIn = (method, path, answer, options) =>
  signedIn(
    method,
    path,
    (ask, params) => (hasCrm(ask.caller.person) ? answer(ask, params) : refuse(403, 'forbidden')),
    options,
  );

export const languageOf = ({ headers }: Pick<Ask, 'headers'>): 'ar' | 'en' =>
  headers['accept-language']?.startsWith('en') ? 'en' : 'ar';

/** One's own work, and that of everybody below. */
export const seesWorkOf = (state: State, person: Person, employee: string): boolean =>
  hasCrm(person) && (person.id === employee || above(state.people, personOf(state, employee)).includes(person));
