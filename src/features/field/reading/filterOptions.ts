/*
 * Parses the choices for narrowing the pharmacy list: three tiers of people, the areas, and two
 * marks for people without someone above them. Entries go through one parser per kind, and those
 * without an id or key come out as null.
 */
import { isRecord, listOf, numberOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

import type { Tiered } from './tiers';

export const FILTERS_PATH = '/field/pharmacies/filters';

export interface FilterPerson extends Tiered {
  readonly id: string;
  readonly name: BilingualName | null;
  /**
   * Null when the server gave no number, which is not the same as zero.
   */
  readonly people_count: number | null;
  readonly team_label: BilingualName | null;
}

/** The people and areas that the viewer may narrow a list to. */
export interface PharmacyFilterOptions {
  readonly supervisors: readonly FilterPerson[];
  readonly team_leaders: readonly FilterPerson[];
  readonly reps: readonly FilterPerson[];
  readonly areas: readonly { readonly key: string; readonly name: BilingualName | null }[];
  /**
   * Null keeps "the server did not say" apart from a plain no. `has_no_team_leader` makes no such
   * difference and is false in both cases.
   */
  readonly has_no_supervisor: boolean | null;
  readonly has_no_team_leader: boolean;
}

/**
 * Serves all three tiers alike, so a supervisor also has the two parent ids, null where the server
 * sent none.
 */
function parsePerson(value: unknown): FilterPerson | null {
  const person = recordOf(value);
  const id = textOf(person['id']);
  if (!id) return null;
  return {
    id,
    name: wordsOf(person['name']),
    supervisor_id: textOf(person['supervisor_id']),
    team_leader_id: textOf(person['team_leader_id']),
    people_count: numberOf(person['people_count']),
    team_label: wordsOf(person['team_label']),
  };
}

function parseArea(value: unknown) {
  const key = textOf(recordOf(value)['key']);
  return key ? { key, name: wordsOf(recordOf(value)['name']) } : null;
}

export function parsePharmacyFilters(body: unknown): PharmacyFilterOptions | null {
  // A body that is no record gives null and not empty lists, so a bad answer cannot pass for
  // "nothing to choose".
  if (!isRecord(body)) return null;
  const noSupervisor = body['has_no_supervisor'];
  return {
    supervisors: listOf(body['supervisors'], parsePerson),
    team_leaders: listOf(body['team_leaders'], parsePerson),
    reps: listOf(body['reps'], parsePerson),
    areas: listOf(body['areas'], parseArea),
    has_no_supervisor: typeof noSupervisor === 'boolean' ? noSupervisor : null,
    has_no_team_leader: body['has_no_team_leader'] === true,
  };
}
