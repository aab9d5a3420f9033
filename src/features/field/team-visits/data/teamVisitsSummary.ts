/*
 * Reads the body of a team's visits summary into typed rows. `parseTeamSummary` is the way in; the
 * same small parser reads the figures of each rep and of the whole team, since both carry them
 * under the same names. Fields that cannot be read become null or zero, and only a body without a
 * list of reps is refused as a whole.
 */
import { isRecord, listOf, numberOf, oneOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

import { parsePeople, type People, type Tiered } from '../../reading/tiers';

export interface TeamTotals {
  readonly done: number;
  readonly target: number | null;
  readonly pct: number | null;
  readonly strong: number;
  readonly review: number;
}

export interface TeamRepRow extends TeamTotals, Tiered {
  readonly employee_id: string;
  readonly name: BilingualName | null;
  readonly team: BilingualName | null;
  /** Null unless HR sets the targets; then the four members after it count, and `target` and `pct` do not. */
  readonly measured: boolean | null;
  readonly target_hr: number | null;
  readonly pct_hr: number | null;
  readonly expected_pct: number | null;
  readonly pace: 'on' | 'near' | 'behind' | null;
}

export interface TeamVisitsSummary {
  readonly reps: readonly TeamRepRow[];
  readonly totals: TeamTotals | null;
  readonly teams: readonly BilingualName[];
  readonly people: People;
}

/**
 * Counts fall back to 0, but `target` and `pct` stay null, so an unknown target is not mistaken
 * for a target of zero.
 */
function parseTotals(value: unknown): TeamTotals {
  const { done, target, pct, strong, review } = recordOf(value);
  return {
    done: numberOf(done) ?? 0,
    target: numberOf(target),
    pct: numberOf(pct),
    strong: numberOf(strong) ?? 0,
    review: numberOf(review) ?? 0,
  };
}

/**
 * Null for a row without an id, which `listOf` leaves out. A name with neither `ar` nor `en` gives
 * way to `first_name`.
 */
function parseRep(value: unknown): TeamRepRow | null {
  const row = recordOf(value);
  const [id, name, measured] = [textOf(row['employee_id']), wordsOf(row['name']), row['measured']];
  if (!id) return null;
  return {
    ...parseTotals(row),
    employee_id: id,
    name: name?.ar || name?.en ? name : wordsOf(row['first_name']),
    team: wordsOf(row['team']),
    team_leader_id: textOf(row['team_leader_id']),
    supervisor_id: textOf(row['supervisor_id']),
    measured: typeof measured === 'boolean' ? measured : null,
    target_hr: numberOf(row['target_hr']),
    pct_hr: numberOf(row['pct_hr']),
    expected_pct: numberOf(row['expected_pct']),
    pace: oneOf(row['pace'], ['on', 'near', 'behind']),
  };
}

/**
 * `totals` is checked first because `parseTotals` would turn a missing one into zeros, as if
 * nothing had been done.
 */
export function parseTeamSummary(body: unknown): TeamVisitsSummary | null {
  const { reps, totals, teams, people } = recordOf(body);
  if (!Array.isArray(reps)) return null;
  return {
    reps: listOf(reps, parseRep),
    totals: isRecord(totals) ? parseTotals(totals) : null,
    teams: listOf(teams, wordsOf),
    people: parsePeople(people),
  };
}
