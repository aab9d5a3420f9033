import { type ReactNode, useCallback } from 'react';
import { ActivityIndicator, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import type { ItemHandlers } from '@/ui/read/cells/readItem';
import { Freshness } from '@/ui/read/Freshness';
import { Loading } from '@/ui/read/Loading';
import type { ReadFace } from '@/ui/read/ReadBody';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';
import { tokens } from '@/ui/theme/tokens';

import type { PharmacyItem } from '../model/pharmacyItem';
import { PharmacyItemCell } from './PharmacyItemCell';

interface Props {
  ctx: ViewContext;
  read: Pick<ReadFace, 'status' | 'dimmed' | 'refreshing' | 'refresh' | 'receivedAt' | 'online' | 'stale'>;
  items: readonly PharmacyItem[];
  h: ItemHandlers;
  /** What is said in place of what the server does not have, or not for this viewer. A list could not be loaded then. */
  notFound?: string;
  /** Choices that stay whatever became of the read: they are the way out of one that fails. */
  controls?: ReactNode;
  pages?: Pages;
}

interface Pages {
  readonly busy: boolean;
  /** Of a button that asks for the next page, as after a failure. */
  readonly more: string | null;
  readonly loadMore: (force?: boolean) => Promise<void>;
}

const NONE: readonly never[] = [];

/** The list of a pharmacy screen, or what stands in for it. */
export function Body({ ctx, read, items, h, notFound, controls, pages }: Props) {
  const { status, dimmed, refreshing, refresh } = read;
  const draw = useCallback(
    ({ item }: { item: PharmacyItem }) => <PharmacyItemCell item={item} h={h} dimmed={dimmed} />,
    [h, dimmed],
  );
  const missing: readonly PharmacyItem[] = notFound
    ? [{ type: 'centre', key: 'nf', icon: 'alert', title: notFound, body: null }]
    : NONE;
  const failed = status === 'error' || status === 'offline_empty' || status === 'not_found';
  return (
    <LongList
      data={status === 'ready' ? items : status === 'not_found' ? missing : NONE}
      renderItem={draw}
      ListHeaderComponent={
        <>
          {controls && <View style={{ gap: 10, marginBottom: 12 }}>{controls}</View>}
          <Freshness ctx={ctx} read={read} />
        </>
      }
      ListEmptyComponent={
        failed ? (
          <OfflineEmpty ctx={ctx} onRetry={refresh} busy={refreshing} />
        ) : status === 'loading' ? (
          <Loading />
        ) : null
      }
      ListFooterComponent={pages && !dimmed ? <Footer {...pages} /> : null}
      onEndReached={pages && !pages.more ? () => void pages.loadMore() : undefined}
      refreshControl={status === 'ready' ? <PullToRefresh /> : undefined}
    />
  );
}

function Footer({ busy, more, loadMore }: Pages) {
  if (busy) return <ActivityIndicator color={tokens.textColors.blueInk} style={{ padding: 12 }} />;
  return more && <GhostButton label={more} icon="refresh" onPress={() => void loadMore(true)} />;
}
