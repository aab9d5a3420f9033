import type { ReactNode } from 'react';

import { freshness } from '@/core/feature/freshness';
import type { ViewContext } from '@/core/format/viewContext';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { FreshnessFooter } from '@/ui/status/FreshnessFooter';
import { FlatFinish } from '@/ui/theme/finish';

import type { ServicesView } from './useServices';

interface Props {
  ctx: ViewContext;
  view: ServicesView;
  children: ReactNode;
}

/** How old the requests are that a page shows. */
export function Stamp({ ctx, view: { snapshot, now, fetch, refresh } }: Omit<Props, 'children'>) {
  const receivedAt = snapshot.gated ? null : snapshot.receivedAt;
  return <FreshnessFooter ctx={ctx} freshness={freshness(receivedAt, now, fetch)} onRetry={refresh} />;
}

/** Without data the page has a button of its own that asks for it. */
export const refreshOf = ({ data }: ServicesView) => (data ? <PullToRefresh /> : undefined);

/** A page about the employee's requests. */
export function ListFrame({ ctx, view, children }: Props) {
  return (
    <FlatFinish>
      <TabPage>
        <DockScrollView refreshControl={refreshOf(view)}>
          {children}
          <Stamp ctx={ctx} view={view} />
        </DockScrollView>
      </TabPage>
    </FlatFinish>
  );
}
