import { isolate } from '@/core/format/bidi';
import { tx, type ViewContext } from '@/core/format/viewContext';

interface Decided {
  readonly title: string;
  readonly body: string | null;
  readonly approved: boolean;
}

/** What became of the employee's activity report; null while nobody has decided. */
export function decidedText(
  ctx: ViewContext,
  { status, reason }: { readonly status: string | null; readonly reason: string | null },
): Decided | null {
  if (status !== 'approved' && status !== 'rejected') return null;
  const title = tx(ctx, `events.push_activity_${status}_title`);
  if (!title) return null;
  const body =
    status === 'rejected' && reason ? tx(ctx, 'events.reject_reason_line', { reason: isolate(reason) }) : null;
  return { title, body, approved: status === 'approved' };
}
