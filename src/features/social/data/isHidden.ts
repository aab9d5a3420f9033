import type { SendEnd } from '@/core/feature/onlineWrite';

const HIDDEN = new Set(['gated', 'not_served', 'forbidden']);

/** The desk is not this employee's, or not any more: the screen leaves without a word. */
export const isHidden = (end: SendEnd): boolean => end.kind === 'refused' && HIDDEN.has(end.failure.kind);
