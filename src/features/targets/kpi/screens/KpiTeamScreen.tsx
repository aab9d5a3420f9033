/*
 * Lists the scores of the people whom the employee leads, with chips to choose a team. The rows
 * that were read go through `teamKpiVM` together with the chosen team, and its result fills the
 * head and the list. A tap on a chip changes only `selected`, from which the next render builds
 * the view again.
 */
import { useCallback, useState } from 'react';
import { View } from 'react-native';

import { CardHead } from '@/ui/read/cells/CardHead';
import { SkeletonCard } from '@/ui/read/SkeletonCard';

import { useKpiRead } from '../../kpiRead';
import { KPI_TEAM_PATH, parseTeamKpi } from '../../ranking';
import { teamKpiVM, type TeamRowView } from '../../teamKpiVM';
import { ChoiceChips } from '../ChoiceChips';
import { useKpiDay } from '../data/useKpiDay';
import { KpiPage } from '../KpiPage';
import { CardList } from '../parts/CardList';
import { QuietLine } from '../QuietLine';
import { TeamRow } from '../TeamRow';

/** The scores of the people whom the employee leads. `initialTeam`: by its name in the shown language. */
export function KpiTeamScreen({ initialTeam }: { initialTeam: string | null }) {
  const { ctx, day, kpi } = useKpiDay();
  // Waits for the day and not for a score, so a leader without a score of their own still gets the
  // list.
  const read = useKpiRead(day && KPI_TEAM_PATH, parseTeamKpi);
  // `initialTeam` counts on the first render alone; a later change of the prop does not move the
  // choice.
  const [selected, select] = useState(initialTeam);
  const expected = kpi?.expected_pct ?? null;
  const vm = teamKpiVM(ctx, read.data ?? [], {
    grouped: day?.variant === 'country_manager',
    selected,
    limit: null,
    expected,
  });
  // Changes only with the expected pace, because `CardList` makes a new row renderer whenever
  // `draw` changes.
  const draw = useCallback((row: TeamRowView) => <TeamRow row={row} marker={expected} />, [expected]);
  // The lit chip follows `vm.selected` and not the local state, so it agrees with the team that
  // the view model reports.
  const head = vm && (
    <View style={{ gap: 10, paddingBottom: 4 }}>
      <CardHead heading title={vm.header} meta={vm.count} />
      <ChoiceChips choices={vm.teams.map((team) => ({ ...team, on: team.key === vm.selected }))} onPick={select} />
    </View>
  );
  return (
    <KpiPage
      title={ctx.t('kpi.team_scores')}
      refresh
      list={
        vm && ((parts) => <CardList head={head} rows={vm.rows} draw={draw} refreshControl={parts.refreshControl} />)
      }
    >
      {read.status === 'loading' && <SkeletonCard />}
      {(read.status === 'offline' || read.status === 'error') && <QuietLine text={ctx.t('kpi.couldnt_load')} />}
    </KpiPage>
  );
}
