import type { ViewContext } from '@/core/format/viewContext';
import { type ListItem, LongList, type LongListProps } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';

import { FieldAge, type ShownRead } from './FieldAge';

interface Props<Item extends ListItem> extends Omit<LongListProps<Item>, 'refreshControl' | 'ListHeaderComponent'> {
  ctx: ViewContext;
  reads: readonly ShownRead[];
  /** What a pull fetches beside the page's reads. */
  onRefresh?: () => void;
}

/** The rows of a field report, under the word on their age. */
export function FieldList<Item extends ListItem>({ ctx, reads, onRefresh, ...list }: Props<Item>) {
  return (
    <LongList
      {...list}
      ListHeaderComponent={<FieldAge ctx={ctx} reads={reads} />}
      refreshControl={<PullToRefresh onRefresh={onRefresh} />}
    />
  );
}
