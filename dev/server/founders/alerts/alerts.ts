/*
 * Runs the finders over the company's records and joins what they find with what the founders did
 * about it. Findings are computed anew on each call; only the marks are stored, in one map per
 * state under the alert's id. An id must therefore stay the same from call to call, or its mark no
 * longer applies. A mark also outlives its finding.
 */
import { type Json, type State, perState } from '../../area';
import type { Lang } from '../reports/report';
import type { Finder, Found } from './alert';
import { flaggedVisits, stoppedPharmacies, waitingRequests } from './field';
import { overdueDebts, slowBrands } from './money';
import { runningOut, toSellSoon } from './stock';

/**
 * The order here is the order of the alerts in a list, because nothing sorts them by severity
 * afterwards.
 */
const FINDERS: readonly Finder[] = [
  runningOut,
  toSellSoon,
  overdueDebts,
  slowBrands,
  flaggedVisits,
  stoppedPharmacies,
  waitingRequests,
];

/** What the founders did with an alert. They share it. */
interface Kept {
  readonly state: 'open' | 'done' | 'hidden';
  readonly at: number;
  /** Hidden until a reminder. */
  readonly until?: string;
  readonly returned?: true;
}

/** One is hidden from the start. */
const keptOf = perState((state) => new Map<string, Kept>([['stock-CARD-XR', { state: 'hidden', at: state.now() }]]));

const found = (state: State, lang: Lang): Found[] => FINDERS.flatMap((find) => find(state, lang));

/**
 * An alert without a mark counts as open, and asking does not write one.
 */
const stateOf = (state: State, id: string): Kept => keptOf(state).get(id) ?? { state: 'open', at: 0 };

/**
 * The alert's day is taken at six in the morning at +03:00, which comes out as 03:00 UTC. The day
 * must be a valid YYYY-MM-DD, or toISOString throws.
 */
function wireOf(state: State, { id, kind, severity, facts, impact, since }: Found): Json {
  const kept = stateOf(state, id);
  return {
    id,
    kind,
    severity,
    facts,
    state: kept.state,
    snoozed_until: kept.until ?? null,
    first_seen_at: new Date(`${since}T06:00+03:00`).toISOString(),
    returned: kept.returned === true,
    impact_iqd: impact ?? null,
  };
}

export const alertsIn = (state: State, wanted: Kept['state'], lang: Lang): Json[] =>
  found(state, lang)
    .filter(({ id }) => stateOf(state, id).state === wanted)
    .map((alert) => wireOf(state, alert));

export const foundAlert = (state: State, id: string, lang: Lang): Found | undefined =>
  found(state, lang).find((alert) => alert.id === id);

export const alertBody = (state: State, alert: Found): Json => wireOf(state, alert);

export const alertDetail = (state: State, alert: Found): Json => ({
  ...wireOf(state, alert),
  evidence: alert.evidence(),
});

/** A repeat changes nothing. */
export function keepAlert(state: State, id: string, next: Omit<Kept, 'at'>): void {
  // Repeating the same state without a reminder keeps the first moment, which solvedSince counts
  // by. With a reminder the mark is written again, as its day may have moved.
  if (stateOf(state, id).state !== next.state || next.until) keptOf(state).set(id, { ...next, at: state.now() });
}

export const solvedSince = (state: State, moment: number): number =>
  [...keptOf(state).values()].filter((kept) => kept.state === 'done' && kept.at >= moment).length;
