import { useKpiRead } from '../../kpiRead';
import { KPI_WHOLE_TEAM_PATH, parseWholeTeamRanking } from '../../ranking';
import { useKpiDay } from '../data/useKpiDay';
import { RankingPage } from '../parts/RankingPage';

/** How the leaders stand, also for those who have no score of their own. */
export function KpiWholeTeamScreen() {
  const { ctx, day, kpi } = useKpiDay();
  const read = useKpiRead(day && KPI_WHOLE_TEAM_PATH, parseWholeTeamRanking);
  return (
    <RankingPage ctx={ctx} read={read} expected={kpi?.expected_pct ?? null} title={ctx.t('kpi.whole_team_ranking')} />
  );
}
