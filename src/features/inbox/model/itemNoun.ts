import { lookUp } from '@/core/feature/lookUp';
import { membersOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { NAMING, requestNoun } from '@/features/requests/requestNoun';
import type { IconName } from '@/ui/icon/glyphs';

interface Named {
  readonly type: string;
  readonly title: unknown;
  /** As the server or the phone has it. */
  readonly detail: unknown;
}

/** What a request is called in lists of requests; null when nothing tells. */
export function itemNoun(ctx: ViewContext, { type, title, detail }: Named): string | null {
  if (type === 'design_request') return tx(ctx, 'inbox.design_request');
  const known = membersOf(recordOf(detail), textOf, NAMING);
  return requestNoun(ctx, { type, title: wordsOf(title), detail: known }) || null;
}

const TILES: Readonly<Record<string, IconName>> = {
  leave: 'cal',
  reimbursement: 'receipt',
  outside_invoice: 'receipt',
};
export const requestIcon = (type: string): IconName => lookUp(TILES, type) ?? 'doc';
