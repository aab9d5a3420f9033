import { listOf, membersOf, numberOf, recordOf, textOf } from '@/core/feature/parse';

import { countOf } from './waiting';

// The lists of clients that representatives work by, as the country manager keeps them.

export interface CmRep {
  readonly employee_id: string;
  readonly name: string | null;
  readonly team: string | null;
  /** No longer with the company; the clients still need somebody. */
  readonly left: boolean;
  readonly main: number;
  readonly total: number;
}

export interface CmReps {
  readonly canDecide: boolean;
  readonly reps: readonly CmRep[];
}

export function parseCmReps(body: unknown): CmReps | null {
  const { can_decide, reps } = recordOf(body);
  if (!Array.isArray(reps)) return null;
  return {
    canDecide: can_decide === true,
    reps: listOf(reps, (value) => {
      const rep = recordOf(value);
      const id = textOf(rep['employee_id']);
      return id
        ? {
            ...membersOf(rep, textOf, ['name', 'team']),
            ...membersOf(rep, countOf, ['main', 'total']),
            employee_id: id,
            left: rep['left'] === true,
          }
        : null;
    }),
  };
}

const HIT_TEXTS = ['name', 'kind', 'speciality', 'class', 'district_ar', 'area'] as const;

export interface ClientHit extends Readonly<Record<(typeof HIT_TEXTS)[number], string | null>> {
  readonly client_id: string;
  /** Who has the client already. */
  readonly holders: readonly string[];
  readonly distance_m: number | null;
}

export function parseSearch(body: unknown): ClientHit[] | null {
  const { items } = recordOf(body);
  if (!Array.isArray(items)) return null;
  return listOf(items, (value) => {
    const hit = recordOf(value);
    const id = textOf(hit['client_id']);
    return id
      ? {
          ...membersOf(hit, textOf, HIT_TEXTS),
          client_id: id,
          holders: listOf(hit['holders'], textOf),
          distance_m: numberOf(hit['distance_m']),
        }
      : null;
  });
}

export interface MoveResult {
  readonly clients: number;
  readonly added: number;
  readonly alreadyHad: number;
  readonly removedFromOld: number;
}

export function parseMoveResult(body: unknown): MoveResult {
  const { clients, added, already_had, removed_from_old } = recordOf(body);
  return {
    clients: countOf(clients),
    added: countOf(added),
    alreadyHad: countOf(already_had),
    removedFromOld: countOf(removed_from_old),
  };
}
