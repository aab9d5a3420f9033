/*
 * Shows a whole ranking as a page. Once there are rows, `KpiPage` gets a function that draws them
 * through `CardList`; the skeleton, the quiet line and the foot are handed over as children.
 */
import type { ReactElement } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { CardHead } from '@/ui/read/cells/CardHead';
import { SkeletonCard } from '@/ui/read/SkeletonCard';

import type { KpiRead } from '../../kpiRead';
import type { KpiRanking } from '../../ranking';
import { KpiPage } from '../KpiPage';
import { type RankRowView, rankingVM, visibleRanking } from '../model/rankingVM';
import { QuietLine } from '../QuietLine';
import { CardList } from './CardList';
import { RankRow } from './RankRow';

interface Props {
  ctx: ViewContext;
  read: KpiRead<KpiRanking>;
  expected: number | null;
  /** In place of the ranking's own. */
  title?: string;
  foot?: ReactElement;
}

/**
 * Kept outside the component so that it stays the same function. `CardList` memoises its row
 * renderer on it, and a function made during render would undo that each time.
 */
const draw = (row: RankRowView) => <RankRow row={row} />;

/** A ranking from the first place to the last. */
export function RankingPage({ ctx, read, expected, title, foot }: Props) {
  const { t } = ctx;
  const ranking = visibleRanking(read.data);
  // Depends on the data and not on the status, so rows that the read still holds are listed under
  // any status.
  const vm = ranking && rankingVM(ctx, ranking, { full: true, expected, title });
  return (
    <KpiPage
      title={vm?.title ?? title ?? t('kpi.ranking')}
      refresh
      list={
        vm &&
        (({ refreshControl }) => (
          <CardList
            head={<CardHead heading title={vm.title} meta={vm.count} />}
            rows={vm.rows}
            draw={draw}
            foot={foot}
            refreshControl={refreshControl}
          />
        ))
      }
    >
      {read.status === 'loading' && <SkeletonCard />}
      {(read.status === 'offline' || read.status === 'error') && <QuietLine text={t('kpi.couldnt_load')} />}
      {foot}
    </KpiPage>
  );
}
