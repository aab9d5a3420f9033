import type { Route, State } from '../area';
import { callerOf } from '../auth/caller';
import type { Person } from '../people';
import { refuse } from './refuse';

/** What the areas give this employee, without what is switched off. */
export function capabilitiesOf(person: Person, state: State): readonly string[] {
  const given = new Set(state.areas.flatMap((area) => area.capabilities?.(person, state) ?? []));
  return [...given].filter((name) => !state.settings.unserved.has(name));
}

export const serves = (state: State, person: Person, capability: string): boolean =>
  capabilitiesOf(person, state).includes(capability);

/** For somebody without the capability the route does not exist. */
export const served = (capability: string, route: Route): Route => ({
  ...route,
  answer: (ask, params) =>
    serves(ask.state, callerOf(ask).person, capability)
      ? route.answer(ask, params)
      : refuse(404, 'not_found', { reason: 'not_served' }),
});
