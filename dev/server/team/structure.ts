/*
 * Shows the team's tree and lets the country manager move people in it and take a move back. The
 * state behind it is each person's manager field plus a list of moves per state, oldest first.
 * move and undo check the request in full and then hand their steps to apply, the one place here
 * that changes managers and records it. structureView reads the same list for the history and for
 * the undo it offers, so a change made outside apply would show in the tree but not in either of
 * those.
 */
import { type Json, type State, perState } from '../area';
import { refuse } from '../http/refuse';
import { type Person, below, personOf, reportsOf } from '../people';
import { rerouting } from './rerouting';
import { countryManagerOf, isLead } from './teamRules';
import { personView, trimmed } from './wire';

const UNDO_MS = 15 * 60_000;

interface Move {
  readonly batch: string;
  readonly kind: 'person' | 'team' | 'undo';
  readonly at: number;
  readonly person: Person;
  readonly from: string | null;
  readonly to: string | null;
  undone: boolean;
}

/** The oldest first. */
const movesOf = perState((): Move[] => []);
/** People whose manager is missing or outside stay in the country manager's list. */
export const straysOf = perState(() => new Set<Person>());
/** Made-up members, for a long tree. They are nobody in the company. */
export const extrasOf = perState((): Json[] => []);

function teamOf(state: State): readonly Person[] {
  // The root is left out of its own team. The strays are added by hand because the walk down from
  // the root does not have to reach them, and the Set drops anyone found twice.
  const tops = [countryManagerOf(state), ...straysOf(state)];
  return [...new Set([...tops.slice(1), ...tops.flatMap((top) => below(state.people, top))])];
}

const canLead = (state: State, person: Person): boolean =>
  !person.blocked && (isLead(person) || reportsOf(state.people, person).length > 0);
const nameOf = (state: State, id: string | null) => state.people.get(id ?? '')?.name ?? null;
const refused = (reason: string): never => refuse(422, 'validation_failed', { reason });

function undoView(state: State) {
  const last = movesOf(state).at(-1);
  // Just the latest batch is offered, and not if it is itself an undo. The limit is exclusive: a
  // move at 10:00 can be undone until just before 10:15.
  if (!last || last.kind === 'undo' || last.at + UNDO_MS <= state.now()) return null;
  return {
    batch_id: last.batch,
    until: new Date(last.at + UNDO_MS).toISOString(),
    kind: last.kind,
    count: movesOf(state).filter(({ batch }) => batch === last.batch).length,
    person: last.person.name,
    to: nameOf(state, last.to),
  };
}

export function structureView(state: State, reader: Person) {
  const root = countryManagerOf(state);
  const people = teamOf(state).map((person) => {
    const manager = state.people.get(person.manager ?? '');
    return {
      manager_id: person.manager,
      manager: manager ? personView(manager) : null,
      person: personView(person),
      can_lead: canLead(state, person),
    };
  });
  const structure = { country_manager: personView(root), people: [...people, ...extrasOf(state)] };
  const history = movesOf(state)
    .map(({ kind, undone, at, person, from, to }, id) => ({
      person: person.name,
      from: nameOf(state, from),
      to: nameOf(state, to),
      id,
      kind,
      undone,
      at: new Date(at).toISOString(),
      actor: root.name,
      country_manager: root.name,
    }))
    .toReversed();
  return reader === root
    ? { can_edit: true, structure, undo: undoView(state), history }
    : { can_edit: false, managers: [structure], history };
}

function apply(state: State, kind: Move['kind'], steps: readonly (readonly [Person, string | null])[]): void {
  const moves = movesOf(state);
  // Numbered by moves, not batches: if m-1 moved three people, the next batch is m-4. Names stay
  // unique as long as no entry is removed and no batch is empty, which both callers check.
  const batch = `m-${moves.length + 1}`;
  rerouting(state, () => {
    for (const [person, to] of steps) {
      // The entry must be pushed before the next line overwrites person.manager, or from would
      // hold the new manager and undo could not lead back.
      moves.push({ batch, kind, person, to, from: person.manager, at: state.now(), undone: false });
      person.manager = to;
    }
  });
}

export function move(state: State, caller: Person, body: Json): void {
  const root = countryManagerOf(state);
  if (caller !== root) refuse(403, 'forbidden');
  const team = teamOf(state);
  const person = team.find(({ id }) => id === body['employee_id']) ?? refused('not_in_team');
  const manager = [root, ...team].find(({ id }) => id === body['manager_id']) ?? refused('not_in_team');
  const isTeam = body['mode'] === 'team';
  // In team mode the person's reports move and the person stays; otherwise the person alone gets a
  // new manager.
  const moved = isTeam ? reportsOf(state.people, person) : [person];
  if (manager === person) refused('self');
  if (moved.length === 0) refused('no_reports');
  // Keeps the tree free of loops. If B stands below A, then putting A, or A's team with B in it,
  // under B would cut them off from the root in a circle.
  if (below(state.people, person).includes(manager)) refused(isTeam ? 'in_moving_team' : 'below_person');
  // The root is exempt, so people can be put under the country manager whatever canLead says.
  if (manager !== root && !canLead(state, manager)) refused('not_eligible');
  if (!isTeam && person.manager === manager.id) refused('unchanged');
  apply(
    state,
    isTeam ? 'team' : 'person',
    moved.map((each) => [each, manager.id]),
  );
}

export function undo(state: State, caller: Person, body: Json): void {
  if (caller !== countryManagerOf(state)) refuse(403, 'forbidden');
  const moves = movesOf(state).filter(({ batch, kind }) => batch === trimmed(body['batch_id']) && kind !== 'undo');
  // A batch can go back while its people are still where it put them. The old manager must not
  // stand below the person by now, since restoring that link would close a circle; a null from has
  // nothing to test.
  const isIntact = ({ undone, person, from, to }: Move) =>
    !undone && person.manager === to && !(from && below(state.people, person).includes(personOf(state, from)));
  if (moves.length === 0 || !moves.every(isIntact)) refused('undo_not_possible');
  if (moves.some(({ at }) => at + UNDO_MS <= state.now())) refused('undo_expired');
  // Marked after both refusals, so a failed undo leaves the entries open. From here on, isIntact
  // turns down a second undo of the batch.
  for (const each of moves) each.undone = true;
  apply(
    state,
    'undo',
    moves.map(({ person, from }) => [person, from]),
  );
}
