import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';

import { useViewer } from './useViewer';

/** What every screen of tasks, rules and structure starts from. `home`: where back leads without a page below. */
export function useTeamScreen(home: string) {
  const { viewer, now, online } = useViewer();
  return { ctx: useCtx(now), nav: useNav(false, home), viewer, online };
}

export type TeamScreen = ReturnType<typeof useTeamScreen>;
