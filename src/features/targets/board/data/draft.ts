import { z } from 'zod';

import { parseWith } from '@/core/feature/schema';
import { periodParts } from '@/core/format/periods';

import { MAX_PIECES } from '../../pieces';

// What a manager has prepared for one brand and month, before anything is sent.

const ScopeSchema = z.enum(['standing', 'month']);
/** From this month on, or for this month alone. */
export type TargetScope = z.output<typeof ScopeSchema>;

const pieces = z.int().min(0).max(MAX_PIECES);
const skus = z.array(z.object({ sku_code: z.string(), pieces }));
const RepsSchema = z.record(
  z.string(),
  z.object({ scope: ScopeSchema, skus: z.record(z.string(), pieces.nullable()) }),
);
const OpSchema = z.discriminatedUnion('kind', [
  z.object({ kind: z.literal('rep'), employee_id: z.string(), scope: ScopeSchema, skus }),
  z.object({
    kind: z.literal('plan'),
    group: z.string().nullable(),
    reps: z.union([z.literal('team'), z.array(z.string())]),
    scope: ScopeSchema,
    mode: z.enum(['replace', 'fill_empty']),
    skus,
  }),
  z.object({
    kind: z.literal('copy'),
    from_period: z.string().refine((month) => periodParts(month)),
    pct_change: z.number().min(-100).max(500).nullable(),
  }),
]);

/** Unsaved figures of one person, by product. */
export type RepDraft = z.output<typeof RepsSchema>[string];
/** A change that waits for review. */
export type TargetsOp = z.output<typeof OpSchema>;

export interface TargetsDraft {
  readonly reps: Readonly<Record<string, RepDraft>>;
  readonly pending: TargetsOp | null;
}

export const EMPTY_DRAFT: TargetsDraft = Object.freeze({ reps: Object.freeze({}), pending: null });

export const draftKey = (brand: string, period: string): string => `local:targets/draft/${brand}/${period}`;

/** Either half may be lost without the other. */
export function parseDraft(stored: unknown): TargetsDraft {
  const draft = parseWith(
    z.object({ v: z.literal(1), reps: z.unknown(), pending: z.unknown() }).partial({ reps: true, pending: true }),
    stored,
  );
  if (!draft) return EMPTY_DRAFT;
  return { reps: parseWith(RepsSchema, draft.reps) ?? {}, pending: parseWith(OpSchema, draft.pending) };
}

const isEmptyDraft = ({ reps, pending }: TargetsDraft): boolean => pending === null && Object.keys(reps).length === 0;

export const serializeDraft = (draft: TargetsDraft) => (isEmptyDraft(draft) ? null : { v: 1, ...draft });

/** Without products the scope alone stays; null removes the person's figures. */
export function withRep(draft: TargetsDraft, id: string, entry: RepDraft | null): TargetsDraft {
  const { [id]: _, ...others } = draft.reps;
  return { ...draft, reps: entry ? { ...others, [id]: entry } : others };
}

export const withPending = (draft: TargetsDraft, pending: TargetsOp | null): TargetsDraft => ({ ...draft, pending });

/** A change of somebody's figures. The review of the older ones would save those, and then delete these. */
export function editRep(draft: TargetsDraft, id: string, entry: RepDraft): TargetsDraft {
  const { pending } = draft;
  const isOld = pending?.kind === 'rep' && pending.employee_id === id;
  return withRep(isOld ? withPending(draft, null) : draft, id, entry);
}

/** `ids`: the people that the save has changed. */
export function afterSave(draft: TargetsDraft, op: TargetsOp, ids: readonly string[] = []): TargetsDraft {
  const saved = new Set(op.kind === 'rep' ? [op.employee_id, ...ids] : ids);
  const reps = Object.fromEntries(Object.entries(draft.reps).filter(([id]) => !saved.has(id)));
  return { reps, pending: null };
}
