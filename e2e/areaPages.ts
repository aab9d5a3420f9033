import { readdirSync } from 'node:fs';
import path from 'node:path';

import type { State } from '../dev/server/area';
import { type Person, personOf } from '../dev/server/people';

/** An address, and what makes it differ from others of its route. Each sort is opened once, by the first who has it. */
export type Visit = readonly [path: string, sort: string];

/** What a file in `pages/` exports as `pages`. */
export interface AreaPages {
  /** Who opens them, by number. Each new person costs a sign-in. */
  readonly people: readonly number[];
  /** Changes what the servers hold, before this person signs in. */
  prepare?(state: State, person: Person): void;
  /** The pages that the app offers this person, from what the servers hold. */
  of(state: State, person: Person): readonly Visit[];
  /** Routes that only lead on to another. */
  readonly noPage?: readonly string[];
  /** Routes whose content is kept for good: it does not grow old, and as nothing asks again, no refusal reaches it. */
  readonly kept?: readonly string[];
  /** Server paths whose 403 only says "not for you": the app cannot know before it has asked. */
  readonly mayRefuse?: readonly string[];
}

/** Pages that look the same to everybody. */
export const once = (...paths: string[]): Visit[] => paths.map((each) => [each, each]);
/** Pages that look different for every kind of employee. */
export const byRole = ({ role }: Person, ...paths: string[]): Visit[] => paths.map((each) => [each, `${each} ${role}`]);

/** Owner, country manager, supervisor, representative, HR. */
export const EVERY_KIND = [1000, 1001, 1002, 1003, 1030];

/** Those of the named areas, or of all. */
export async function loadPages(areas: readonly string[] = []): Promise<AreaPages[]> {
  const folder = path.join(import.meta.dirname, 'pages');
  const files = areas.length > 0 ? areas.map((area) => `${area}.ts`) : readdirSync(folder).toSorted();
  return Promise.all(
    files.map(async (file) => ((await import(path.join(folder, file))) as { pages: AreaPages }).pages),
  );
}

/** Gets the servers ready for one person, and lists what there is to open. */
export function visitsOf(areas: readonly AreaPages[], state: State, employee: number): Visit[] {
  const person = personOf(state, employee);
  const own = areas.filter(({ people }) => people.includes(employee));
  for (const area of own) area.prepare?.(state, person);
  return own.flatMap((area) => area.of(state, person));
}

/** Who opens which sorts. */
export function shareOut(areas: readonly AreaPages[], state: State): { employee: number; sorts: string[] }[] {
  const taken = new Set<string>();
  const people = [...new Set(areas.flatMap((area) => area.people))].toSorted((a, b) => a - b);
  return people.map((employee) => {
    const sorts = [...new Set(visitsOf(areas, state, employee).map(([, sort]) => sort))].filter(
      (sort) => !taken.has(sort),
    );
    for (const sort of sorts) taken.add(sort);
    return { employee, sorts };
  });
}
