import { useMemo, useState } from 'react';

import { ListFrame } from '@/features/requests/ListFrame';
import { TabPage } from '@/ui/dock/TabPage';
import { SearchField } from '@/ui/form/SearchField';
import { TitleBar } from '@/ui/page/TitleBar';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';

import { searchR1 } from '../model/searchR1';
import { HubHeader } from '../parts/HubHeader';
import { ServicesHub } from '../ServicesHub';
import { type ServicesHubRecord, useServicesHub } from '../useServicesHub';

/** Every service that the employee may open. */
export function HubScreen() {
  const hub = useServicesHub();
  return hub ? <Hub {...hub} /> : <TabPage />;
}

function Hub({ view, ctx, nav, base, vm }: ServicesHubRecord) {
  const [typed, setTyped] = useState('');
  const { header, searchPlaceholder } = vm;
  // words in a field that has gone could never be taken back
  const query = searchPlaceholder ? typed : '';
  const found = useMemo(() => searchR1(vm, query), [vm, query]);
  return (
    <ListFrame ctx={ctx} view={view}>
      {header ? <HubHeader vm={header} /> : <TitleBar title={base.title} />}
      {searchPlaceholder && <SearchField placeholder={searchPlaceholder} value={query} onChange={setTyped} />}
      {view.data ? (
        <ServicesHub vm={found} onOpen={nav.open} />
      ) : (
        <OfflineEmpty ctx={ctx} busy={view.refreshing} onRetry={view.refresh} />
      )}
    </ListFrame>
  );
}
