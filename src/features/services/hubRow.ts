import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TileTone } from '@/ui/shared/tones';

/** One service that the employee may open. */
export interface HubRow {
  /** Stored with the employee's shortcuts: never rename one. */
  readonly key: string;
  readonly icon: string;
  readonly tone: TileTone;
  readonly title: string;
  /** A count, a month or a state. */
  readonly meta: string | null;
  readonly target: string;
  /** Field work with clients: only for those who are entitled to it. */
  readonly crm?: true;
}

/** A list of one row, or of none when there is nothing to open or no name for it. */
export function item(
  ctx: ViewContext,
  key: string,
  icon: string,
  tone: TileTone,
  titleKey: string,
  target: string | null | undefined,
  meta: string | null = null,
  crm = false,
): readonly HubRow[] {
  const title = tx(ctx, titleKey);
  return title && target ? [{ key, icon, tone, title, meta, target, ...(crm && { crm }) }] : [];
}
