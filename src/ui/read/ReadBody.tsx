import { type ReactElement, type ReactNode, useCallback } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import type { ReadView } from '@/core/sync/pull/readState';
import { LIST_TUNING } from '@/ui/list/listTuning';
import type { ListItem } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { NotFoundCard } from '@/ui/status/NotFoundCard';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';

import { Cell } from './cells/Cell';
import type { ItemHandlers, ReadItem } from './cells/readItem';
import { Freshness } from './Freshness';
import { Loading } from './Loading';
import { readList, type ReadListSlot } from './readList';

/** What a read screen shows of its read. `usePathRead` gives one. */
export interface ReadFace extends ReadView {
  readonly online: boolean;
  refresh(): void;
}

interface Props<Item extends ListItem> {
  ctx: ViewContext;
  read: ReadFace;
  items: readonly Item[] | null;
  /**
   * In place of `items` when the server does not have what was asked for. `card` says so in the usual words. A list, which
   * is always there, has none: it could not be loaded.
   */
  notFound?: readonly Item[] | 'card' | null;
  /** For a screen that draws the list in its own way. */
  list?: ReadListSlot<Item>;
  /** A preview stays where it is. */
  inert?: boolean;
}

interface OwnItems<Item extends ListItem> extends Props<Item> {
  /** The same function for as long as it draws the same. */
  drawItem: (item: Item, dimmed: boolean) => ReactElement | null;
}

/** Turns one read into what the screen shows, with the items of `cells`. */
export function ReadBody({ handlers, ...body }: Props<ReadItem> & { handlers: ItemHandlers }): ReactNode {
  const drawItem = useCallback(
    (item: ReadItem, dimmed: boolean) => <Cell item={item} h={handlers} dimmed={dimmed} />,
    [handlers],
  );
  return <ReadBodyOf {...body} drawItem={drawItem} />;
}

/** The same with items of the screen's own. */
export function ReadBodyOf<Item extends ListItem>({ ctx, read, inert = false, ...content }: OwnItems<Item>): ReactNode {
  const { status, refreshing, refresh } = read;
  switch (status) {
    case 'gated':
      return null;
    case 'hidden':
    case 'forbidden':
      return inert ? null : <LeaveHome />;
    case 'loading':
      return (
        <View style={styles.page}>
          <Loading />
        </View>
      );
    case 'offline_empty':
    case 'error':
      return (
        <View style={styles.page}>
          <OfflineEmpty ctx={ctx} onRetry={refresh} busy={refreshing} />
        </View>
      );
    default:
      return <ItemList ctx={ctx} read={read} {...content} />;
  }
}

const NONE: readonly never[] = [];

function ItemList<Item extends ListItem>(props: OwnItems<Item>) {
  const { ctx, read, items, notFound, list = readList, drawItem } = props;
  const { status, dimmed, refresh, refreshing } = read;
  const renderItem = useCallback(({ item }: { item: Item }) => drawItem(item, dimmed), [drawItem, dimmed]);
  const always = { renderItem, windowSize: LIST_TUNING.windowSize };
  if (status !== 'ready') {
    const isCard = notFound === 'card';
    return list({
      ...always,
      data: (isCard ? null : notFound) ?? NONE,
      ListEmptyComponent: isCard ? <NotFoundCard /> : <OfflineEmpty ctx={ctx} onRetry={refresh} busy={refreshing} />,
    });
  }
  return list({
    ...always,
    data: items ?? NONE,
    ListHeaderComponent: <Freshness ctx={ctx} read={read} />,
    refreshControl: <PullToRefresh />,
  });
}

const styles = StyleSheet.create({ page: { flexGrow: 1, paddingHorizontal: 16, paddingTop: 8 } });
