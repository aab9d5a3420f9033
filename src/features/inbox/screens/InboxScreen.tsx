import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { freshness } from '@/core/feature/freshness';
import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { type ViewContext, tx } from '@/core/format/viewContext';
import { currentTapper } from '@/core/nav/tapper';
import { type CompanyFeed, useCompanyFeed } from '@/features/news/useCompanyFeed';
import { LinkButton } from '@/ui/button/LinkButton';
import { DockList } from '@/ui/dock/DockList';
import { pageInset } from '@/ui/dock/pageInset';
import { TabPage } from '@/ui/dock/TabPage';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { TitleBar } from '@/ui/page/TitleBar';
import { FreshnessFooter } from '@/ui/status/FreshnessFooter';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';

import type { InboxSnapshot } from '../data/inboxSource';
import { useInbox } from '../data/useInbox';
import { type InboxCell, type InboxVM, inboxVM } from '../model/inboxVM';
import { useRenderCell } from '../parts/CellView';
import { ChipRail } from '../parts/ChipRail';
import { NotificationsOffNotice } from '../parts/NotificationsOffNotice';

const keyOf = ({ key }: InboxCell) => key;
/** So many notifications are written at first, and as many again whenever the end comes near. */
const PAGE = 30;

/** Null before the first bootstrap. */
function useInboxVM(
  ctx: ViewContext,
  snapshot: Extract<InboxSnapshot, { gated: false }>,
  readHere: ReadonlySet<string>,
  { chip, limit }: { chip: string; limit: number },
  company: CompanyFeed | null,
): InboxVM | null {
  const { data, approvals, inbox, outbox } = snapshot;
  const tapper = useMemo(() => data && currentTapper(), [data]);
  return useMemo(
    () => data && tapper && inboxVM(ctx, { data, approvals, inbox, outbox, readHere, chip, limit, tapper, company }),
    [ctx, data, approvals, inbox, outbox, readHere, chip, limit, tapper, company],
  );
}

interface Props {
  initialChip: string;
  /** What scrolls; a test has no dock. */
  list?: typeof DockList;
}

/** Notifications, and the requests that wait for the employee. */
export function InboxScreen(props: Props) {
  const inbox = useInbox();
  return inbox.snapshot.gated ? null : <OpenInbox {...props} {...inbox} snapshot={inbox.snapshot} />;
}

interface OpenProps extends Props, ReturnType<typeof useInbox> {
  snapshot: Extract<InboxSnapshot, { gated: false }>;
}

function OpenInbox({ initialChip, list: List = DockList, snapshot, markReader, readHere, ...inbox }: OpenProps) {
  const { now, inert } = inbox;
  const ctx = useCtx(now);
  const { open } = useNav(inert);
  const [shown, setShown] = useState({ chip: initialChip, limit: PAGE });
  const isNews = shown.chip === 'announcements';
  const news = useCompanyFeed(isNews ? shown.limit : 0);
  const { fetch, refreshing, refresh } = isNews && news.feed ? news : inbox;
  const vm = useInboxVM(ctx, snapshot, readHere, shown, news.feed);

  const openItem = useCallback(
    (target: string | null, id: string) => {
      markReader.mark([id]);
      if (target) open(target);
    },
    [markReader, open],
  );
  const renderCell = useRenderCell(open, openItem, true);
  const markAll = tx(ctx, 'inbox.mark_all_read');
  const unread = vm?.unreadIds ?? [];

  return (
    <TabPage>
      <View style={styles.header}>
        <TitleBar
          title={vm?.title ?? ctx.t('common.inbox')}
          trailing={
            unread.length > 0 && markAll && <LinkButton small label={markAll} onPress={() => markReader.mark(unread)} />
          }
        />
        <NotificationsOffNotice ctx={ctx} />
        {vm?.chips && <ChipRail chips={vm.chips} onSelect={(chip) => setShown({ chip, limit: PAGE })} />}
      </View>
      {vm ? (
        <List
          data={vm.cells}
          renderItem={renderCell}
          keyExtractor={keyOf}
          onEndReached={() => vm.more && setShown(({ chip, limit }) => ({ chip, limit: limit + PAGE }))}
          onEndReachedThreshold={1}
          contentContainerStyle={styles.list}
          refreshControl={<PullToRefresh />}
          ListFooterComponent={
            <FreshnessFooter ctx={ctx} freshness={freshness(snapshot.receivedAt, now, fetch)} onRetry={refresh} />
          }
        />
      ) : (
        <View style={styles.face}>
          <OfflineEmpty ctx={ctx} busy={refreshing} onRetry={refresh} />
        </View>
      )}
    </TabPage>
  );
}

const styles = StyleSheet.create({
  header: { paddingHorizontal: pageInset.paddingHorizontal, paddingTop: pageInset.paddingTop },
  list: { paddingTop: 0 }, // the first thing in it is a heading, with room of its own
  face: { flex: 1, paddingHorizontal: pageInset.paddingHorizontal },
});
