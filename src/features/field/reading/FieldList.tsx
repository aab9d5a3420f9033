import type { ViewContext } from '@/core/format/viewContext';
import { type ListItem, LongList, type LongListProps } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { OfflineLine } from '@/ui/read/OfflineLine';

import { offlineLine, type ShownRead } from './offlineLine';

interface Props<Item extends ListItem> extends Omit<LongListProps<Item>, 'refreshControl' | 'ListHeaderComponent'> {
  ctx: ViewContext;
  reads: readonly ShownRead[];
  /** What a pull reads again beside `reads`. */
  onRefresh?: () => void;
}

/** The rows of a field report, under the word on their age. */
export function FieldList<Item extends ListItem>({ ctx, reads, onRefresh, ...list }: Props<Item>) {
  const line = offlineLine(ctx, reads);
  function refresh(): void {
    for (const read of reads) read.refresh();
    onRefresh?.();
  }
  const spins = reads.some(({ status, refreshing }) => status === 'ready' && refreshing);
  return (
    <LongList
      {...list}
      ListHeaderComponent={line && <OfflineLine {...line} />}
      refreshControl={<PullToRefresh refreshing={spins} onRefresh={refresh} />}
    />
  );
}
