/*
 * Shows the list of documents with its filter, inside the enclave. The snapshot, the chosen
 * filter, the read state and the connection go into the view model, which returns a flat list of
 * cells; a separate view draws them. Taps come back here as navigation, a new filter, a refresh or
 * consent to mobile data.
 */
import { useMemo, useState } from 'react';

import { useSaysAge } from '@/core/feature/pageReads';
import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { grantCellularConsent } from '@/core/sync/library/cellularConsent';
import { runLibrary } from '@/core/sync/library/runLibrary';
import { useIsOnline } from '@/core/sync/syncStore';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';

import { Enclave } from '../../enclave/Enclave';
import { EnclavePage } from '../../enclave/EnclavePage';
import { useDocuments } from '../data/documentsSource';
import { documentsVM, type Filter } from '../model/documentsVM';
import { DocumentsCellView } from '../parts/DocumentsCellView';

export const DocumentsRoute = () => (
  <Enclave entry="documents" name="documents">
    <DocumentsScreen />
  </Enclave>
);

function DocumentsScreen() {
  const { snapshot, now, fetch, refresh, readAgain } = useDocuments();
  const ctx = useCtx(now);
  // While the snapshot is gated there is no time of receipt to report.
  useSaysAge(snapshot.gated ? null : snapshot.receivedAt);
  const nav = useNav();
  const isOnline = useIsOnline();
  const [filter, setFilter] = useState<Filter>('all');
  // Rebuilt only when one of the listed inputs changes. Null means gated, which differs from an
  // empty list. If the snapshot has no data yet, uploading counts as not served.
  const cells = useMemo(
    () =>
      snapshot.gated
        ? null
        : documentsVM(ctx, { ...snapshot, filter, fetch, isOnline, uploadServed: snapshot.data?.upload ?? false }),
    [ctx, snapshot, filter, fetch, isOnline],
  );
  // Has to stay below the hooks, as their number must be the same on each render.
  if (!cells) return null;

  // Consent is recorded before the run starts, so that the run can already count on it. The
  // snapshot is read again after success and after failure alike, since a run that broke off may
  // still have changed some files.
  function allowMobileData(bytes: number): void {
    grantCellularConsent(bytes);
    runLibrary().then(readAgain, readAgain);
  }

  return (
    <EnclavePage title={ctx.t('common.documents')}>
      <LongList
        data={cells}
        renderItem={({ item }) => (
          <DocumentsCellView
            cell={item}
            onOpen={(target) => nav.open(target)}
            onFilter={setFilter}
            onRefresh={refresh}
            onMobileData={allowMobileData}
          />
        )}
        refreshControl={<PullToRefresh />}
      />
    </EnclavePage>
  );
}
