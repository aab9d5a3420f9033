import { Redirect } from 'expo-router';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { freshness } from '@/core/feature/freshness';
import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { DockList } from '@/ui/dock/DockList';
import { pageInset } from '@/ui/dock/pageInset';
import { TabPage } from '@/ui/dock/TabPage';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { TitleBar } from '@/ui/page/TitleBar';
import { FreshnessFooter } from '@/ui/status/FreshnessFooter';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { mayApprove } from '../data/inboxBootstrap';
import type { InboxSnapshot } from '../data/inboxSource';
import { useInbox } from '../data/useInbox';
import { approvalsListVM, parseTypeChip, type TypeChip } from '../model/approvalsListVM';
import type { InboxCell } from '../model/inboxVM';
import { useRenderCell } from '../parts/CellView';
import { ChipRail } from '../parts/ChipRail';

const keyOf = ({ key }: InboxCell) => key;
/** There are no notifications here. */
const noItems = () => undefined;

/** The requests that wait for the employee's decision. */
export function ApprovalsScreen({ type }: { type: TypeChip }) {
  const inbox = useInbox();
  const { snapshot } = inbox;
  if (snapshot.gated) return null;
  if (snapshot.data && !mayApprove(snapshot.data)) return <Redirect href="/" />;
  return <OpenApprovals {...inbox} snapshot={snapshot} type={type} />;
}

interface OpenProps extends ReturnType<typeof useInbox> {
  snapshot: Extract<InboxSnapshot, { gated: false }>;
  type: TypeChip;
}

function OpenApprovals({ snapshot, type, now, fetch, refreshing, refresh, inert }: OpenProps) {
  const ctx = useCtx(now);
  const { open, back } = useNav(inert);
  const [chip, setChip] = useState(type);
  const { data, approvals, outbox } = snapshot;
  const vm = useMemo(
    () => data && approvalsListVM(ctx, { data, approvals, outbox, type: chip }),
    [ctx, data, approvals, outbox, chip],
  );
  const renderCell = useRenderCell(open, noItems, false);

  return (
    <TabPage>
      <View style={styles.header}>
        <TitleBar
          title={vm?.title ?? ctx.t('services.incoming_requests')}
          onBack={back}
          backLabel={ctx.t('common.back')}
        />
        {vm && vm.chips.length > 1 && <ChipRail chips={vm.chips} onSelect={(id) => setChip(parseTypeChip(id))} />}
        {vm?.oldest && (
          <Text variant="meta" style={styles.oldest}>
            {vm.oldest}
          </Text>
        )}
      </View>
      {vm ? (
        <DockList
          data={vm.cells}
          renderItem={renderCell}
          keyExtractor={keyOf}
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

const { paddingHorizontal, paddingTop } = pageInset;
const styles = StyleSheet.create({
  header: { paddingHorizontal, paddingTop },
  oldest: { marginTop: 4, marginHorizontal: 6, color: tokens.textColors.secondary },
  list: { paddingTop: 0 }, // the first thing in it is a heading, with room of its own
  face: { flex: 1, paddingHorizontal },
});
