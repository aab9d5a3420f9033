import type { WritePorts } from '@/core/feature/writePorts';
import { toLatinDigits } from '@/core/format/bidi';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { canTakeBack, DECIDE } from './data/decisionState';

/** The most characters of a note or a reason. */
export const REJECT_MAX = 1000;
/** Of the number under which an approval goes into the register of outgoing documents. */
export const DOCUMENT_NO_MAX = 20;

export type ActionPorts = Pick<WritePorts, 'enqueue' | 'discard' | 'statusOf'> &
  Partial<Pick<WritePorts, 'liveDecision'>>;

interface Target {
  /** `<type>:<id>`. */
  readonly entityRef: string;
  /** Of the request as the approver saw it. */
  readonly version: number;
}

/** What may go with an approval. */
export interface ApproveOptions {
  /** How the days of a leave are paid, where the owner may choose. */
  readonly pay?: string | null;
  readonly documentNo?: string | null;
  readonly note?: string;
}

/** ٢١٨ would stand in the register beside 218, as another number. */
const outgoingNo = (text: string | null | undefined): string | null =>
  toLatinDigits(text ?? '')
    .trim()
    .slice(0, DOCUMENT_NO_MAX)
    .trim() || null;

/** Null when a decision on the request is on its way already. */
function queue(
  ports: ActionPorts,
  { entityRef, version }: Target,
  decision: Record<string, unknown>,
): OutboxRow | null {
  if (ports.liveDecision?.(entityRef)) return null;
  const given = Object.entries({ entity_ref: entityRef, ...decision }).filter(([, value]) => value);
  return ports.enqueue({ type: DECIDE, payload: Object.fromEntries(given), expectedVersion: version });
}

export const approve = (
  ports: ActionPorts,
  { pay, documentNo, note, ...target }: Target & ApproveOptions,
): OutboxRow | null =>
  queue(ports, target, { decision: 'approve', reason: note?.trim(), pay, document_no: outgoingNo(documentNo) });

/** `optional`: it needs no reason. */
export function reject(
  ports: ActionPorts,
  { reason, optional, ...target }: Target & { readonly reason: string; readonly optional: boolean },
): OutboxRow | null {
  const text = reason.trim();
  return text || optional ? queue(ports, target, { decision: 'reject', reason: text }) : null;
}

/** Approves after all what was rejected. */
export function reapprove(
  ports: ActionPorts,
  { reason, documentNo, ...target }: Target & { readonly reason: string; readonly documentNo?: string | null },
): OutboxRow | null {
  const text = reason.trim();
  if (!text) return null;
  return queue(ports, target, { decision: 'reapprove', reason: text, document_no: outgoingNo(documentNo) });
}

/** Takes a decision back. False when it is too late. */
export function undo({ outbox, discard }: Pick<WritePorts, 'outbox' | 'discard'>, rowId: string): boolean {
  if (!outbox().some((row) => row.id === rowId && canTakeBack(row))) return false;
  discard(rowId);
  return true;
}

/** The approver has read that somebody else was faster. */
export function conflictOk({ statusOf, discard }: ActionPorts, rowId: string): void {
  if (statusOf(rowId) === 'conflict') discard(rowId);
}

/** The employee has read that the change was refused, or is too old to be sent. */
export function failedDiscard({ statusOf, discard }: ActionPorts, rowId: string, confirmed: boolean): boolean {
  const status = statusOf(rowId);
  if (!confirmed || (status !== 'failed' && status !== 'expired')) return false;
  discard(rowId);
  return true;
}

/** What the hand feels when a decision in view has come to its end. */
export function hapticFor(before: string, after: string): 'success' | 'warning' | null {
  if (before === after) return null;
  if (after === 'completed') return 'success';
  return after === 'conflict' ? 'warning' : null;
}
