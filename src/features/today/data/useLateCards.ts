import { useMemo } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { useFlagStore } from '@/features/field/useFlagStore';
import { useKpiRead } from '@/features/targets/kpiRead';
import { KPI_TEAM_PATH, parseTeamKpi, type TeamKpiRow } from '@/features/targets/ranking';
import { ownFlagsVM, showsTeamFlags, teamFlagsVM } from '@/features/targets/visitFlagsVM';
import { type TasksTodayCardVM, useTasksCard } from '@/features/team/useTasksCard';

import { hasPlaceFor } from '../model/sections';
import type { TodayData } from '../model/todayData';
import { type MyTargetsState, useMyTargetsCard } from './useMyTargetsCard';
import { useTeamProgress } from './useTeamProgress';

type OwnFlags = ReturnType<typeof ownFlagsVM>;
type TeamFlags = ReturnType<typeof teamFlagsVM>;

/** Cards that are read apart from the day. Null: there is nothing to show. */
export interface LateCards {
  readonly tasks: TasksTodayCardVM | null;
  readonly myTargets: MyTargetsState;
  readonly progress: ReturnType<typeof useTeamProgress>;
  readonly ownFlags: OwnFlags;
  readonly teamFlags: TeamFlags;
}

const teamsOf = (scores: readonly TeamKpiRow[] | null) =>
  new Map((scores ?? []).flatMap(({ employee_id, team }) => (team ? [[employee_id, team] as const] : [])));

/** `isLate`: the first rows are drawn, and none of these reads can hold them up any more. */
export function useLateCards(ctx: ViewContext, data: TodayData, isLive: boolean, isLate: boolean): LateCards {
  const { variant, performance, employee } = data;
  const tasks = useTasksCard(ctx, isLive);
  const myTargets = useMyTargetsCard(ctx, isLate && hasPlaceFor(variant, 'my_targets'));
  const progress = useTeamProgress(ctx, isLate && hasPlaceFor(variant, 'cm_progress'));
  const { rows } = useFlagStore(isLate);
  const leads = showsTeamFlags(variant, performance.kind === 'team_status') && hasPlaceFor(variant, 'team_flags');
  // the very read of the scores' card: they share one answer
  const { data: scores } = useKpiRead(leads && rows.length > 0 ? KPI_TEAM_PATH : null, parseTeamKpi);
  const flags = useMemo(
    () => ({
      ownFlags: ownFlagsVM(ctx, rows, employee.employee_id),
      teamFlags: leads ? teamFlagsVM(ctx, rows, employee.employee_id, teamsOf(scores)) : null,
    }),
    [ctx, rows, employee.employee_id, leads, scores],
  );
  return { tasks, myTargets, progress, ...flags };
}
