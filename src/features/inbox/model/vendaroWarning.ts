import { isolate } from '@/core/format/bidi';
import { num } from '@/core/format/figures';
import { shortDate } from '@/core/format/timeLabel';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { RequestDetail, VendaroMatch } from '@/features/requests/requestDetail';

/** Something that the approver must not miss. */
export interface Warning {
  readonly tone: 'danger' | 'warning';
  readonly title: string;
  readonly lines: readonly string[];
}

const MOST_LINES = 3;

function lineOf(ctx: ViewContext, match: VendaroMatch): string | null {
  const { day, product, vendaro_pieces: vendaro, invoice_pieces: invoice, delegate_name: delegate } = match;
  const pieces = tx(ctx, 'osi.vendaro_match_pieces', { vendaro: num(ctx, vendaro), invoice: num(ctx, invoice) });
  const parts = [shortDate(ctx, day), isolate(product), pieces, delegate && isolate(delegate)];
  return pieces && parts.filter(Boolean).join(' · ');
}

/** The pieces of the invoice may have been counted through the ordering channel already. */
export function vendaroWarning(
  ctx: ViewContext,
  { vendaro_flag: flag, vendaro_matches: matches }: RequestDetail,
): Warning | null {
  const title = flag && tx(ctx, `osi.vendaro_${flag}`);
  if (!title) return null;
  const lines = matches.slice(0, MOST_LINES).map((match) => lineOf(ctx, match));
  return { tone: flag === 'likely' ? 'danger' : 'warning', title, lines: lines.filter((line) => line !== null) };
}
