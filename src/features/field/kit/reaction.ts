export const REACTION_BUCKETS = ['negative', 'neutral', 'positive'] as const;
export type ReactionBucket = (typeof REACTION_BUCKETS)[number];

/** A doctor's reaction is stored as one to five, and picked with three buttons. */
export const REACTION_STORE: Readonly<Record<ReactionBucket, number>> = { negative: 1, neutral: 3, positive: 5 };

export function reactionBucket(score: unknown): ReactionBucket | null {
  if (typeof score !== 'number' || !Number.isFinite(score) || score <= 0) return null;
  if (score <= 2) return 'negative';
  return score === 3 ? 'neutral' : 'positive';
}
