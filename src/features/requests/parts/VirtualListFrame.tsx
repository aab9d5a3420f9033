import { memo, type ReactElement, useCallback } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { DockList } from '@/ui/dock/DockList';
import { TabPage } from '@/ui/dock/TabPage';
import { CardSlice } from '@/ui/list/CardSlice';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { FlatFinish } from '@/ui/theme/finish';

import { refreshOf, Stamp } from '../ListFrame';
import type { ServicesCell } from '../model/requestCells';
import type { ServicesView } from '../useServices';
import { HistoryRow } from './LeaveRow';
import { NewRequestRow } from './NewRequestRow';
import { RequestRow } from './RequestRow';
import { RqRowItem } from './RqRowItem';

/** Rows that stand in one card. */
export const cardCells = <Kind extends string, Row extends { readonly key: string }>(
  kind: Kind,
  rows: readonly Row[],
  prefix = '',
) => rows.map((row, at) => ({ kind, key: prefix + row.key, row, first: at === 0, last: at === rows.length - 1 }));

interface RowProps {
  cell: ServicesCell;
  onOpen: (path: string) => void;
}

const ListRow = memo(function ListRow({ cell, onOpen }: RowProps) {
  if (cell.kind === 'title') return <SectionTitle title={cell.title} />;
  return (
    <CardSlice first={cell.first} last={cell.last}>
      <CardContent cell={cell} onOpen={onOpen} />
    </CardSlice>
  );
});

function CardContent({ cell, onOpen }: { cell: Exclude<ServicesCell, { kind: 'title' }>; onOpen: RowProps['onOpen'] }) {
  const { first } = cell;
  switch (cell.kind) {
    case 'history':
      return <HistoryRow row={cell.row} first={first} onOpen={onOpen} />;
    case 'rq':
      return <RqRowItem row={cell.row} first={first} onOpen={onOpen} />;
    case 'new':
      return <NewRequestRow row={cell.row} first={first} onOpen={onOpen} />;
    default:
      return <RequestRow row={cell.row} first={first} onOpen={onOpen} />;
  }
}

interface Props {
  ctx: ViewContext;
  view: ServicesView;
  header: ReactElement;
  cells: readonly ServicesCell[];
  onOpen: (path: string) => void;
}

const keyOf = ({ key }: ServicesCell) => key;
const FIRST_ROWS = 14;

/** A page with a list of requests of any length. */
export function VirtualListFrame({ ctx, view, header, cells, onOpen }: Props) {
  const renderItem = useCallback(
    ({ item }: { item: ServicesCell }) => <ListRow cell={item} onOpen={onOpen} />,
    [onOpen],
  );
  return (
    <FlatFinish>
      <TabPage>
        <DockList
          data={cells}
          renderItem={renderItem}
          keyExtractor={keyOf}
          initialNumToRender={FIRST_ROWS}
          maxToRenderPerBatch={FIRST_ROWS}
          ListHeaderComponent={header}
          ListFooterComponent={<Stamp ctx={ctx} view={view} />}
          refreshControl={refreshOf(view)}
        />
      </TabPage>
    </FlatFinish>
  );
}
