import { type ReactElement, type ReactNode, useCallback, useEffect } from 'react';
import { RefreshControl, StyleSheet, View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import type { ReadView } from '@/core/sync/pull/readState';
import type { ListContent } from '@/ui/list/WindowList';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';

import { Cell } from './cells/Cell';
import type { ItemHandlers, ReadItem } from './cells/readItem';
import { Freshness } from './Freshness';
import { Loading } from './Loading';
import { REFRESH_TINT } from './refreshTint';

/** What a read screen shows of its read. `usePathRead` gives one. */
export interface ReadFace extends ReadView {
  readonly online: boolean;
  refresh(): void;
}

/** How many items a read list draws at first, in one go, and around the ones in view (in screens). */
export const LIST_TUNING = { initialNumToRender: 14, maxToRenderPerBatch: 14, windowSize: 9 } as const;

/** What the route's list is made of. The list itself is the route's: it knows the dock. */
export type ReadListSettings = ListContent<ReadItem> & typeof LIST_TUNING;
export type ReadListSlot = (settings: ReadListSettings) => ReactElement;

interface Props {
  ctx: ViewContext;
  read: ReadFace;
  list: ReadListSlot;
  items: readonly ReadItem[] | null;
  handlers: ItemHandlers;
  /** In place of `items` when the server does not have what was asked for. */
  notFound?: readonly ReadItem[] | null;
  /** A preview stays where it is. */
  inert?: boolean;
}

/** Turns one read into what the screen shows. */
export function ReadBody({ ctx, read, inert = false, ...content }: Props): ReactNode {
  const { status, refreshing, refresh } = read;
  switch (status) {
    case 'gated':
      return null;
    case 'hidden':
    case 'forbidden':
      return <Leave inert={inert} />;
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

/** The area is not for this employee. */
function Leave({ inert }: { inert: boolean }) {
  const { replace } = useNav(inert);
  useEffect(() => replace('/'), [replace]);
  return null;
}

const NONE: readonly ReadItem[] = [];
const keyOf = ({ key }: ReadItem): string => key;

function ItemList({ ctx, read, list, items, handlers, notFound }: Omit<Props, 'inert'>) {
  const { status, dimmed, refreshing, refresh } = read;
  const isReady = status === 'ready';
  const renderItem = useCallback(
    ({ item }: { item: ReadItem }) => <Cell item={item} h={handlers} dimmed={dimmed} />,
    [handlers, dimmed],
  );
  return list({
    data: (isReady ? items : notFound) ?? NONE,
    keyExtractor: keyOf,
    renderItem,
    ListHeaderComponent: <Freshness ctx={ctx} read={read} />,
    refreshControl: isReady ? (
      // while the answer to another question is on its way, the dimmed items say so
      <RefreshControl
        refreshing={refreshing && !dimmed}
        onRefresh={refresh}
        tintColor={REFRESH_TINT}
        colors={[REFRESH_TINT]}
      />
    ) : undefined,
    ...LIST_TUNING,
  });
}

const styles = StyleSheet.create({ page: { flexGrow: 1, paddingHorizontal: 16, paddingTop: 8 } });
