import { useMemo, useState } from 'react';

import { freshness } from '@/core/feature/freshness';
import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { tx } from '@/core/format/viewContext';
import { useServices } from '@/features/requests/useServices';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { SearchBox } from '@/ui/people/SearchBox';
import { TitleBar } from '@/ui/shared/TitleBar';
import { FreshnessFooter } from '@/ui/sync/FreshnessFooter';
import { NoCacheFace } from '@/ui/sync/NoCacheFace';
import { PullToRefresh } from '@/ui/sync/PullToRefresh';
import { FlatFinish } from '@/ui/theme/finish';

import { searchHub } from '../model/searchHub';
import { HubHeader } from '../parts/HubHeader';
import { ServicesHub } from '../parts/ServicesHub';
import { useHub } from '../useHub';

/** Every service that the employee may open. */
export function HubScreen() {
  const view = useServices();
  const { snapshot, now, fetch, refresh, refreshing } = view;
  const ctx = useCtx(now);
  const { open } = useNav(view.inert);
  const hub = useHub(ctx, view);
  const [query, setQuery] = useState('');
  const found = useMemo(() => hub && searchHub(hub, query), [hub, query]);
  if (snapshot.gated) return <TabPage />;

  return (
    <FlatFinish>
      <TabPage>
        <DockScrollView
          refreshControl={hub ? <PullToRefresh refreshing={refreshing} onRefresh={refresh} /> : undefined}
        >
          {found ? (
            <>
              <HubHeader vm={found.header} />
              <SearchBox
                value={query}
                onChange={setQuery}
                placeholder={ctx.t('services.search')}
                clearLabel={tx(ctx, 'services.clear_search') ?? undefined}
              />
              <ServicesHub vm={found} onOpen={open} />
            </>
          ) : (
            <>
              <TitleBar title={ctx.t('common.services')} />
              <NoCacheFace ctx={ctx} busy={refreshing} onRetry={refresh} />
            </>
          )}
          <FreshnessFooter ctx={ctx} freshness={freshness(snapshot.receivedAt, now, fetch)} onRetry={refresh} />
        </DockScrollView>
      </TabPage>
    </FlatFinish>
  );
}
