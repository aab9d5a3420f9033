import { useState } from 'react';

import { readWhole } from '@/core/format/typed';
import { haptics } from '@/platform/haptics/haptics';

import type { Invoice } from '../data/accountReads';
import { isUnreadable } from '../data/amounts';
import { type InvoicePick, setPart } from '../data/money';

/** A pick, and what was typed for its part. */
export interface TypedPick extends InvoicePick {
  readonly partText: string;
}
const WHOLE: TypedPick = { mode: 'full', amount: 0, partText: '' };

export function usePicks() {
  const [picks, setPicks] = useState<ReadonlyMap<string, TypedPick>>(new Map());
  function put(key: string, pick: TypedPick | null): void {
    const next = new Map(picks);
    if (pick) next.set(key, pick);
    else next.delete(key);
    setPicks(next);
  }
  return {
    picks,
    /** Counted as nothing, a part that cannot be read would drop out of the payment. */
    hasUnreadablePart({ key }: Invoice): boolean {
      const { mode, partText } = picks.get(key) ?? WHOLE;
      return mode === 'part' && isUnreadable(partText);
    },
    clear: () => setPicks(new Map()),
    toggle({ key }: Invoice): void {
      haptics.play('selection');
      put(key, picks.has(key) ? null : WHOLE);
    },
    setMode: ({ key }: Invoice, mode: InvoicePick['mode']) => put(key, { ...(picks.get(key) ?? WHOLE), mode }),
    type(invoice: Invoice, partText: string): void {
      const pick = setPart(invoice, readWhole(partText) ?? 0);
      put(invoice.key, pick.mode === 'full' ? WHOLE : { ...pick, partText });
    },
  };
}
export type Picks = ReturnType<typeof usePicks>;
