import { type Ask, perState, type Route, type State } from '../area';
import { refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { type Person, isOwner, idOf } from '../people';

export const SAMPLE_APPROVERS = 'settings.sample_approvers';

/** Who says whose word lets free samples go out. */
export const choosesApprovers = (person: Person): boolean => isOwner(person) || person.role === 'country_manager';

const approversOf = perState(() => new Set([idOf(1002), idOf(1025)]));

const cardOf = ({ id, name, job, photoVersion }: Person) => ({
  employee_id: id,
  name,
  job_title: job,
  photo_v: photoVersion,
});

function listsOf(state: State) {
  const chosen = approversOf(state);
  const people = [...state.people.values()].filter((person) => !person.blocked && !isOwner(person));
  return {
    approvers: [...chosen].flatMap((id) => people.find((person) => person.id === id) ?? []).map(cardOf),
    candidates: people.filter(({ id }) => !chosen.has(id)).map(cardOf),
  };
}

function mayChoose({ state }: Ask, person: Person): void {
  if (!choosesApprovers(person) || state.settings.unserved.has(SAMPLE_APPROVERS)) refuse(403, 'forbidden');
}

const isIds = (value: unknown): value is readonly string[] =>
  Array.isArray(value) && value.every((id) => typeof id === 'string');

export const approverRoutes: readonly Route[] = [
  signedIn('GET', '/sample-approvers', (ask) => {
    mayChoose(ask, ask.caller.person);
    return { body: listsOf(ask.state) };
  }),
  signedIn('POST', '/sample-approvers', (ask) => {
    mayChoose(ask, ask.caller.person);
    const { add, remove } = ask.body;
    if (!isIds(add) || !isIds(remove)) return refuse(400, 'bad_request');
    if (add.some((id) => !ask.state.people.has(id))) refuseFields([{ field: 'add', code: 'unknown' }]);
    for (const id of remove) approversOf(ask.state).delete(id);
    for (const id of add) approversOf(ask.state).add(id);
    return { body: listsOf(ask.state) };
  }),
];
