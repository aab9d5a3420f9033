import { z } from 'zod';

import { flag, id, text } from '@/core/feature/members';
import { trimmedOf } from '@/core/feature/parse';
import { lenientList, parseWith } from '@/core/feature/schema';
import type { ReadState } from '@/core/feature/usePathRead';

/** Fewer characters are not searched for. */
const CLIENT_SEARCH_MIN = 2;
/** A search waits so long after the last key. */
export const CLIENT_SEARCH_DEBOUNCE_MS = 400;
const CLIENT_ROWS_MAX = 40;

const OsiClientsSchema = z.object({
  items: lenientList(z.object({ id, name: id, name_en: text, vendaro_name: text, province: text, on_vendaro: flag })),
});

export interface ClientRow {
  readonly id: string;
  readonly name: string;
  readonly province: string | null;
  /** It orders in the channel too. */
  readonly onVendaro: boolean;
}

/** What to search for; null while that is too short. */
export function searchText(typed: string): string | null {
  const words = typed.trim();
  return Array.from(words).length >= CLIENT_SEARCH_MIN ? words : null;
}

const clientRows = (items: z.output<typeof OsiClientsSchema>['items'], lang: string): readonly ClientRow[] =>
  items.slice(0, CLIENT_ROWS_MAX).map(({ id: key, name, name_en: latin, province, on_vendaro: onVendaro }) => ({
    id: key,
    name: (lang === 'en' && trimmedOf(latin)) || name.trim(),
    province: trimmedOf(province),
    onVendaro,
  }));

export type ClientList =
  | { readonly kind: 'idle' | 'error' | 'loading' | 'empty' }
  | { readonly kind: 'rows'; readonly rows: readonly ClientRow[] };

const FAILED: ReadonlySet<ReadState['status']> = new Set([
  'error',
  'offline_empty',
  'forbidden',
  'not_found',
  'hidden',
]);

/** What stands below the search. `settled` is the text that was searched for. */
export function clientListVM({
  settled,
  status,
  body,
  dimmed,
  lang,
}: Pick<ReadState, 'status' | 'body' | 'dimmed'> & { settled: string | null; lang: string }): ClientList {
  if (settled === null) return { kind: 'idle' };
  if (FAILED.has(status)) return { kind: 'error' };
  if (body === null || dimmed || status === 'loading') return { kind: 'loading' };
  const answer = parseWith(OsiClientsSchema, body);
  if (!answer) return { kind: 'error' };
  const rows = clientRows(answer.items, lang);
  return rows.length > 0 ? { kind: 'rows', rows } : { kind: 'empty' };
}
