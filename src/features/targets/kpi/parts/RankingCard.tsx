/*
 * Shows the short form of a ranking: a skeleton while it loads, a quiet line when the read failed,
 * and otherwise the rows that `rankingVM` selects. The link to the full list appears only when
 * some rows were left out.
 */
import { StyleSheet } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { PulseCard } from '@/ui/list/PulseCard';
import { CardHead } from '@/ui/read/cells/CardHead';
import { SkeletonCard } from '@/ui/read/SkeletonCard';

import type { KpiRead } from '../../kpiRead';
import type { KpiRanking } from '../../ranking';
import { CardLink } from '../CardLink';
import { rankingVM, visibleRanking } from '../model/rankingVM';
import { QuietLine } from '../QuietLine';
import { RankRow } from './RankRow';

interface Props {
  ctx: ViewContext;
  read: KpiRead<KpiRanking>;
  expected: number | null;
  onAll: () => void;
}

/** The first places, and the employee's own. */
export function RankingCard({ ctx, read, expected, onAll }: Props) {
  if (read.status === 'loading') return <SkeletonCard />;
  if (read.status === 'offline' || read.status === 'error') return <QuietLine text={ctx.t('kpi.couldnt_load')} />;
  const ranking = visibleRanking(read.data);
  // A ranking with nobody in it removes the card altogether, so no heading stands over an empty
  // space.
  if (!ranking) return null;
  // `expected` serves only to find the tone of scored rows that came without a band.
  const vm = rankingVM(ctx, ranking, { full: false, expected });
  return (
    <PulseCard style={styles.card}>
      <CardHead heading title={vm.title} meta={vm.count} />
      {vm.rows.map((row) => (
        <RankRow key={row.key} row={row} />
      ))}
      {vm.more && <CardLink label={vm.more} onPress={onAll} />}
    </PulseCard>
  );
}

const styles = StyleSheet.create({ card: { gap: 2, padding: 16 } });
