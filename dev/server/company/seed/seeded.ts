import type { State } from '../../area';
import { firstDayOf } from '../calendar';

/**
 * Made on first use and shared by all states of this process that began on the same day. So `make` may read nothing
 * that a state can change, and nobody may change what it gives.
 */
export function seeded<T, Key extends [] | [string] = []>(make: (state: State, ...key: Key) => T) {
  const made = new Map<string, T>();
  return (state: State, ...key: Key): T => {
    const name = `${firstDayOf(state)}/${key[0] ?? ''}`;
    if (!made.has(name)) made.set(name, make(state, ...key));
    return made.get(name) as T;
  };
}
