import { useState } from 'react';

import { useKpiRead } from '@/features/targets/kpiRead';
import { KPI_TEAM_ITEMS_SCREEN, kpiTeamScreen } from '@/features/targets/links';
import { KPI_TEAM_PATH, parseTeamKpi } from '@/features/targets/ranking';
import { TeamKpiCard } from '@/features/targets/TeamKpiCard';
import { TEAM_PREVIEW, teamKpiVM } from '@/features/targets/teamKpiVM';
import { TeamNoTargetCard } from '@/features/targets/TeamNoTargetCard';
import { teamNoTargetVM } from '@/features/targets/teamNoTargetVM';
import { teamHasNoTarget } from '@/features/targets/teamPieces';

import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

/** How a leader's people stand; without a target, what they have sold. */
export function TeamKpiSection({ view: { ctx, data, links, act } }: SectionProps) {
  const { performance, variant, kpi } = data;
  const [team, pickTeam] = useState<string | null>(null);
  const month = performance.kind === 'team_status' ? performance.data : null;
  const pieces = month?.team_pieces ?? null;
  const isUnset = pieces !== null && teamHasNoTarget(pieces);
  const { data: rows } = useKpiRead(pieces && !isUnset ? KPI_TEAM_PATH : null, parseTeamKpi);
  if (isUnset) {
    const { teamByRep } = links;
    return (
      <SectionFrame>
        <TeamNoTargetCard
          vm={teamNoTargetVM(ctx, pieces, month?.period ?? null)}
          onAll={() => act.open(KPI_TEAM_ITEMS_SCREEN)}
          byRep={ctx.t('today.by_rep')}
          onByRep={teamByRep ? () => act.open(teamByRep) : undefined}
        />
      </SectionFrame>
    );
  }
  const vm = teamKpiVM(ctx, rows ?? [], {
    grouped: variant === 'country_manager',
    selected: team,
    limit: TEAM_PREVIEW,
    expected: kpi?.expected_pct ?? null,
  });
  return (
    vm && (
      <SectionFrame>
        <TeamKpiCard vm={vm} onPick={pickTeam} onAll={() => act.open(kpiTeamScreen(vm.selected))} />
      </SectionFrame>
    )
  );
}
