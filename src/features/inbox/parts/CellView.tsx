import { memo, useCallback } from 'react';

import { FeedCellView } from '@/features/news/FeedCellView';
import { CardSlice } from '@/ui/list/CardSlice';
import { Divider } from '@/ui/list/Divider';
import { Contained } from '@/ui/page/guard/Contained';

import type { InboxCell } from '../model/inboxVM';
import { EmptyCard } from './EmptyCard';
import { GroupLabel } from './GroupLabel';
import { InboxItemRow } from './InboxItemRow';
import { LinkRow } from './LinkRow';
import { WaitingRow } from './WaitingRow';

interface Props {
  cell: InboxCell;
  onOpen: (target: string) => void;
  onOpenItem: (target: string | null, id: string) => void;
  /** Of the inbox itself, where rows have no chevron. */
  inbox: boolean;
}

/** Draws one line of a list of notifications or requests. */
const CellView = memo(function CellView({ cell, onOpen, onOpenItem, inbox }: Props) {
  switch (cell.kind) {
    case 'group':
      return <GroupLabel label={cell.label} tone={cell.tone} />;
    case 'waiting':
      return (
        <CardSlice first={cell.first} last={cell.last}>
          {!cell.first && <Divider />}
          <WaitingRow row={cell.row} onOpen={onOpen} chevron={!inbox} />
        </CardSlice>
      );
    case 'item':
      return (
        <CardSlice first={cell.first} last={cell.last}>
          {!cell.first && <Divider />}
          <InboxItemRow row={cell.row} onOpen={onOpenItem} />
        </CardSlice>
      );
    case 'news':
    case 'note':
      return <FeedCellView cell={cell} onOpen={onOpen} />;
    case 'all_requests':
      return <LinkRow label={cell.label} target={cell.target} onOpen={onOpen} />;
    case 'empty':
      return <EmptyCard title={cell.title} body={cell.body} tone={cell.tone} />;
    default:
      return null;
  }
});

/** The same function for as long as the handlers stay the same: a list draws all its rows anew for another one. */
export const useRenderCell = (onOpen: Props['onOpen'], onOpenItem: Props['onOpenItem'], inbox: boolean) =>
  useCallback(
    ({ item }: { item: InboxCell }) => (
      <Contained where="inbox" input={item}>
        <CellView cell={item} onOpen={onOpen} onOpenItem={onOpenItem} inbox={inbox} />
      </Contained>
    ),
    [onOpen, onOpenItem, inbox],
  );
