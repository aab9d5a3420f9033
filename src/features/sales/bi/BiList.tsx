import type { ReactElement, ReactNode } from 'react';

import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { Freshness } from '@/ui/read/Freshness';
import type { ReadFace } from '@/ui/read/ReadBody';

import type { SalesBase } from '../useSalesBase';
import { type BiRow, errorRow, hasFailed } from './biRows';

export const redirectOf = (reads: readonly Pick<ReadFace, 'status'>[]): boolean =>
  reads.some(({ status }) => status === 'hidden' || status === 'forbidden');

interface Props {
  base: Pick<SalesBase, 'ctx' | 'nav'>;
  rows: readonly BiRow[];
  /** Those that the rows are made of. */
  reads: readonly ReadFace[];
  header?: ReactNode;
}

const draw = ({ item }: { item: BiRow }): ReactElement | null => item.node();

/** The body of a BI screen. It tells the age of its oldest figures, and leads home when one of its reads is refused. */
export function BiList({ base: { ctx, nav }, rows, reads, header }: Props) {
  if (redirectOf(reads)) return nav.inert ? null : <LeaveHome />;
  const refresh = () => reads.forEach((read) => read.refresh());
  const [oldest] = reads
    .filter(({ status, stale, online, dimmed }) => status === 'ready' && !dimmed && (stale || !online))
    .toSorted((a, b) => Date.parse(a.receivedAt ?? '') - Date.parse(b.receivedAt ?? ''));
  // one card says it for all sections
  const isLost = reads.length > 0 && reads.every(hasFailed);
  return (
    <LongList
      data={isLost ? [] : rows}
      renderItem={draw}
      ListHeaderComponent={
        <>
          {header}
          {oldest && <Freshness ctx={ctx} read={oldest} />}
          {isLost && errorRow(ctx, 'all', refresh).node()}
        </>
      }
      refreshControl={<PullToRefresh />}
    />
  );
}
