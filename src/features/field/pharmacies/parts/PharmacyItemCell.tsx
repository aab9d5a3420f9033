/*
 * Picks the component for each item of a pharmacy screen's list by the item's type. Types that
 * belong to these screens are drawn through ownItem, and the others go to the shared Cell. The
 * wrapper adds the space below a card and fades items that answer an earlier choice; Cell gets
 * dimmed passed on instead.
 */
import { memo, type ReactNode } from 'react';
import { View } from 'react-native';

import { CardSlice } from '@/ui/list/CardSlice';
import { Cell } from '@/ui/read/cells/Cell';
import { Hair } from '@/ui/read/cells/Hair';
import type { ItemHandlers } from '@/ui/read/cells/readItem';
import { VisitCell } from '@/ui/read/team/VisitCell';

import type { PharmacyItem } from '../model/pharmacyItem';
import { ActionsRow } from './ActionsRow';
import { AsideTitle, EventsCard, HeadCard, LineCell, ShareCard, TagsCard } from './detailCards';
import { PharmacyCell } from './PharmacyCell';

interface Props {
  item: PharmacyItem;
  h: ItemHandlers;
  /** The item answers an earlier choice. */
  dimmed: boolean;
}

/** Draws any item of a pharmacy screen's list. */
export const PharmacyItemCell = memo(function PharmacyItemCell({ item, h, dimmed }: Props) {
  const own = ownItem(item, h);
  // A null from ownItem means the type has no case there. The compiler can't infer that from the
  // null, hence the cast.
  if (!own) return <Cell item={item as Parameters<typeof Cell>[0]['item']} h={h} dimmed={dimmed} />;
  // Rows that carry last form one card together, so only the final one leaves 12 below it. Items
  // without the field are whole cards and always leave the space.
  const isLast = !('last' in item) || item.last;
  return <View style={{ marginBottom: isLast ? 12 : 0, opacity: dimmed ? 0.45 : 1 }}>{own}</View>;
});

function ownItem(item: PharmacyItem, { open }: ItemHandlers): ReactNode {
  switch (item.type) {
    case 'pharmacy':
      return <PharmacyCell row={item.row} first={item.first} last={item.last} onOpen={open} />;
    case 'visit':
      return <VisitCell vm={item.vm} first={item.first} last={item.last} onOpen={open} />;
    case 'line':
    // Both kinds go through LineCell, which tells them apart by their fields. The hairline sits
    // above each row but the first.
    case 'person':
      return (
        <CardSlice first={item.first} last={item.last}>
          <Hair show={!item.first} />
          <LineCell vm={item.vm} />
        </CardSlice>
      );
    case 'head':
      return <HeadCard card={item.card} />;
    case 'actions':
      return <ActionsRow actions={item.actions} phone={item.phone} why={item.why} />;
    case 'share':
      return <ShareCard vm={item.vm} />;
    case 'events':
      return <EventsCard rows={item.rows} />;
    case 'aside':
      return <AsideTitle title={item.title} aside={item.aside} />;
    case 'tags':
      return <TagsCard tags={item.tags} note={item.note} />;
    default:
      // Sends the item on to the shared Cell; it doesn't mean that nothing is drawn.
      return null;
  }
}
