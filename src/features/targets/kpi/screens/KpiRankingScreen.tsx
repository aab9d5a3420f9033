/*
 * Shows the employee's ranking from first to last, with the link to the leaders' ranking below it.
 * Both reads wait for the employee's score, which also supplies the expected pace for rows that
 * came without a band.
 */
import { View } from 'react-native';

import { useKpiRead } from '../../kpiRead';
import { KPI_RANKING_PATH, KPI_WHOLE_TEAM_PATH, parseRanking, parseWholeTeamRanking } from '../../ranking';
import { useKpiDay } from '../data/useKpiDay';
import { RankingPage } from '../parts/RankingPage';
import { WholeTeamLink } from '../parts/WholeTeamLink';

/** Everybody with whom the employee is compared. */
export function KpiRankingScreen() {
  const { ctx, kpi } = useKpiDay();
  const ranking = useKpiRead(kpi && KPI_RANKING_PATH, parseRanking);
  const wholeTeam = useKpiRead(kpi && KPI_WHOLE_TEAM_PATH, parseWholeTeamRanking);
  return (
    <RankingPage
      ctx={ctx}
      read={ranking}
      expected={kpi?.expected_pct ?? null}
      foot={
        <View style={{ paddingTop: 14 }}>
          <WholeTeamLink read={wholeTeam} />
        </View>
      }
    />
  );
}
