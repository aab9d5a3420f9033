import { tx, type ViewContext } from '@/core/format/viewContext';
import { resolveUrl } from '@/core/nav/resolveUrl';
import type { TileTone } from '@/ui/shared/tones';

/** The parts of the Services tab, in their order. */
export const GROUP_KEYS = [
  'requests',
  'work',
  'field',
  'my_team',
  'sales',
  'collect',
  'hr_admin',
  'company',
  'settings',
] as const;
export type GroupKey = (typeof GROUP_KEYS)[number];

/** One service that the employee may open. */
export interface HubRow {
  readonly key: string;
  readonly icon: string;
  readonly tone: TileTone;
  readonly title: string;
  /** A count, a month or a state. */
  readonly meta: string | null;
  readonly target: string;
}

/** What an area of the app adds to the tab. */
export interface Area {
  readonly rows?: Partial<Record<GroupKey, readonly HubRow[]>>;
  /** Offered to "most used". */
  readonly tiles?: readonly HubRow[];
}

/** An area's own hook: it knows what the server grants, and how things stand there. */
export type UseArea = (ctx: ViewContext) => Area;

interface Entry extends Pick<HubRow, 'key' | 'icon' | 'tone'> {
  readonly titleKey: string;
  readonly target: string | null;
  readonly meta?: string | null;
}

/** A list of one row, or of none when there is nothing to open or no name for it. */
export function item(ctx: ViewContext, { titleKey, target, meta = null, ...look }: Entry): readonly HubRow[] {
  const title = tx(ctx, titleKey);
  // a form has a page of its own: otherwise its path could open as a request of that name
  const path = target?.split('?', 1)[0];
  return title && target && resolveUrl(target)?.url === path ? [{ ...look, title, meta, target }] : [];
}
