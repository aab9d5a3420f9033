import { type Ask, type Route, type State, perState } from '../area';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { type Person, personOf } from '../people';

/** An account on the purchase-order side. It has an id of its own, and a code links it to an employee. */
export interface Member {
  readonly id: string;
  readonly no: number;
  readonly roles: readonly string[];
  readonly permissions: readonly string[];
  linked: boolean;
  code: string | null;
  settings: Readonly<Record<string, unknown>>;
}

export const LINK_CODE = '482915';
export const [BASIM, LAYLA, MUSTAFA, ZAID, HIBA] = [1000, 1001, 1020, 1070, 1071];
const ALL = ['tasks.view', 'tasks.create', 'po.view', 'permits.view'];

const account = (no: number, roles: string[], permissions: string[]): Member => ({
  id: `u-${no}`,
  no,
  roles,
  permissions,
  linked: no !== HIBA,
  code: no === HIBA ? LINK_CODE : null,
  settings: { notify_app: true, notify_telegram: false, notify_email: false },
});

export const membersOf = perState(() => [
  account(BASIM, ['owner'], ALL),
  account(LAYLA, ['bd'], ALL),
  account(ZAID, ['logistics', 'permits', 'registration'], ALL),
  account(HIBA, ['finance'], ['tasks.view', 'tasks.create', 'po.view']),
  account(MUSTAFA, ['warehouse'], ['tasks.view']),
]);

export const memberOf = (state: State, { no }: Person) => membersOf(state).find((each) => each.no === no);
export const memberById = (state: State, id: unknown): Member =>
  membersOf(state).find((each) => each.id === id) ?? refuse(422, 'validation_failed', {}, 'Unknown person');
export const isApprover = ({ roles }: Member): boolean => roles.includes('owner');

/** A person's two names as the fields `<field>` and `<field>_ar`. */
export function namesOf(state: State, field: string, no: number | null): Record<string, string | null> {
  const name = no === null ? null : personOf(state, no).name;
  return { [field]: name?.en ?? null, [`${field}_ar`]: name?.ar ?? null };
}
export const personView = (state: State, no: number) => ({ id: `u-${no}`, ...namesOf(state, 'name', no) });

export type MemberAsk = Ask & { readonly me: Member };

/** A route for a linked employee who has the permission, if one is named. What it gives is the answer's `data`. */
export function memberRoute(
  method: string,
  path: string,
  permission: string | null,
  data: (ask: MemberAsk, params: { readonly id: string; readonly user: string }) => unknown,
): Route {
  return signedIn(method, path, async (ask, params) => {
    const me = memberOf(ask.state, ask.caller.person);
    if (!me?.linked) return refuse(403, 'forbidden', { reason: 'app_not_linked' });
    if (permission && !me.permissions.includes(permission)) return refuse(403, 'forbidden');
    return { body: { data: (await data({ ...ask, me }, params as { id: string; user: string })) ?? {} } };
  });
}
