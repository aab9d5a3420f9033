/*
 * Puts together the employee's own month. `useKpiDay` supplies the score, one view model feeds
 * both the score card and the parts card, and the two rankings are read separately, so each can
 * load or fail without holding back the score.
 */
import { useNav } from '@/core/feature/useNav';
import { SkeletonCard } from '@/ui/read/SkeletonCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useKpiRead } from '../../kpiRead';
import { KPI_RANKING_SCREEN } from '../../links';
import { KPI_RANKING_PATH, KPI_WHOLE_TEAM_PATH, parseRanking, parseWholeTeamRanking } from '../../ranking';
import { CardLink } from '../CardLink';
import { useKpiDay } from '../data/useKpiDay';
import { KpiPage } from '../KpiPage';
import { kpiDetailVM } from '../model/kpiDetailVM';
import { PartsCard } from '../parts/PartsCard';
import { RankingCard } from '../parts/RankingCard';
import { ScoreCard } from '../parts/ScoreCard';
import { WholeTeamLink } from '../parts/WholeTeamLink';
import { QuietLine } from '../QuietLine';

/** The employee's own month: the score, its parts, and the place that it gives. */
export function KpiDetailScreen() {
  const month = useKpiDay();
  const { ctx, day, kpi } = month;
  const nav = useNav();
  // No path is passed until there is a score. Both reads stand above the early return because
  // React needs the same hooks to run on each render.
  const ranking = useKpiRead(kpi && KPI_RANKING_PATH, parseRanking);
  const wholeTeam = useKpiRead(kpi && KPI_WHOLE_TEAM_PATH, parseWholeTeamRanking);
  if (!kpi) return <NoScore month={month} />;

  // Without a team on the day the count is null, and the sales line then leaves the
  // representatives out.
  const vm = kpiDetailVM(ctx, kpi, day?.team?.pieces.reps ?? null);
  return (
    <KpiPage
      title={vm.title}
      trailing={
        <Text variant="meta" style={{ color: tokens.textColors.secondary }}>
          {vm.month}
        </Text>
      }
      refresh
    >
      <ScoreCard vm={vm} />
      <PartsCard vm={vm} />
      <RankingCard ctx={ctx} read={ranking} expected={kpi.expected_pct} onAll={() => nav.open(KPI_RANKING_SCREEN)} />
      <WholeTeamLink read={wholeTeam} />
    </KpiPage>
  );
}

/**
 * Takes the whole result of `useKpiDay`, so that the retry link refreshes the same day the screen
 * is waiting for. It is drawn only when there is no score, so 'ready' here means that the day came
 * without one.
 */
function NoScore({ month: { ctx, state, refresh } }: { month: ReturnType<typeof useKpiDay> }) {
  const { t } = ctx;
  return (
    <KpiPage title={t('kpi.title')}>
      {state === 'loading' && <SkeletonCard />}
      {state === 'ready' && <QuietLine text={t('kpi.none')} />}
      {state === 'error' && (
        <QuietLine text={t('today.couldnt_reach_tarvo')}>
          <CardLink label={t('today.try_again')} onPress={refresh} />
        </QuietLine>
      )}
    </KpiPage>
  );
}
