/*
 * Offers a link to the leaders' ranking, and draws nothing until that ranking has rows. The data
 * serves only for this test; the screen that opens makes its own read.
 */
import { StyleSheet } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { useT } from '@/core/lang/useT';
import { PulseCard } from '@/ui/list/PulseCard';

import type { KpiRead } from '../../kpiRead';
import { KPI_WHOLE_TEAM_SCREEN } from '../../links';
import type { KpiRanking } from '../../ranking';
import { CardLink } from '../CardLink';
import { visibleRanking } from '../model/rankingVM';

/** For those who may see how the leaders stand. */
export function WholeTeamLink({ read }: { read: KpiRead<KpiRanking> }) {
  const t = useT();
  const nav = useNav();
  return visibleRanking(read.data) ? (
    <PulseCard style={styles.card}>
      <CardLink label={t('kpi.whole_team_ranking')} onPress={() => nav.open(KPI_WHOLE_TEAM_SCREEN)} />
    </PulseCard>
  ) : null;
}

const styles = StyleSheet.create({ card: { paddingVertical: 8, paddingHorizontal: 16 } });
