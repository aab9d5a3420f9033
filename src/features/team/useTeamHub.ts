import { useMemo } from 'react';

import { type HubOffer, item } from '@/core/feature/area';
import type { ViewContext } from '@/core/format/viewContext';

import { useViewer } from './kit/useViewer';
import { TASKS_PATH } from './links';

/** Everybody can be given a task. A manager finds the row with the team, anybody else with the own requests. */
export function useTeamHub(ctx: ViewContext): HubOffer {
  const isManager = useViewer().viewer?.isManager;
  return useMemo(() => {
    const row = item(ctx, { key: 'tasks', icon: 'tasks', tone: 'blue', title: 'tasks.title', target: TASKS_PATH });
    return { rows: isManager ? { my_team: row } : { requests: row } };
  }, [ctx, isManager]);
}
