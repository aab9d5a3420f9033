import type { TodayVariant } from '@/core/feature/todayVariant';

interface Viewer {
  readonly online: boolean;
  /** What the employee may do with the request. */
  readonly actions: { readonly approve?: boolean; readonly reject?: boolean } | null | undefined;
  readonly variant: TodayVariant;
}

const READERS: ReadonlySet<TodayVariant> = new Set(['hr', 'owner', 'country_manager'] as const);

/** Whether somebody who reviews a team request sees how its subject works. */
export const showTeamReport = ({ online, actions, variant }: Viewer): boolean =>
  online && (actions?.approve === true || actions?.reject === true || READERS.has(variant));
