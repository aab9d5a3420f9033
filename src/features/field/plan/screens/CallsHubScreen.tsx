import { useMemo, useState } from 'react';

import { useNav } from '@/core/feature/useNav';
import { useT } from '@/core/lang/useT';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { LongList } from '@/ui/list/LongList';

import { type NearbyClient, useNearbyClients } from '../../clientbook/nearbyClients';
import { hintClient } from '../../clientbook/useClient';
import { CountStrip } from '../../kit/CountStrip';
import { CrmPage } from '../../kit/CrmPage';
import { LabelledInput } from '../../kit/LabelledInput';
import { ListPad } from '../../kit/ListPad';
import { Notice } from '../../kit/Notice';
import { QueryNotice } from '../../kit/QueryNotice';
import { TabBar } from '../../kit/TabBar';
import { clientPath } from '../../links';
import { WorkDayBar } from '../../workday/WorkDayBar';
import { CompactClientRow } from '../CompactClientRow';
import { distanceText, recencyTone } from '../model/clientLines';
import { useCallsToday } from '../useCallsToday';
import { useTodaysPlan } from '../useTodaysPlan';

const FILTERS = {
  all: () => true,
  mine: ({ mine }: NearbyClient) => mine,
  overdue: ({ mine, last_visit_days: days }: NearbyClient) => mine && recencyTone(days) === 'red',
};

function ClientItem({ client }: { client: NearbyClient }) {
  const t = useT();
  const nav = useNav();
  const days = client.last_visit_days;
  // the server counts 24 hours, so no day of the calendar can be named
  // short, or the name beside it is cut
  const agoKey = days === 0 ? 'myDay.clients.lastVisit' : 'time.daysAgo';
  const label = days === null ? t('call.never') : t(agoKey, { count: days });
  function openFile(): void {
    hintClient(client);
    nav.open(clientPath(client.id));
  }
  return (
    <ListPad>
      <CompactClientRow
        client={client}
        sub={distanceText(t, client.distance_m)}
        tag={client.mine ? { label, tone: recencyTone(days) } : undefined}
        onPress={openFile}
      />
    </ListPad>
  );
}

const renderItem = ({ item }: { item: { client: NearbyClient } }) => <ClientItem client={item.client} />;

export function CallsHubScreen() {
  const t = useT();
  const calls = useCallsToday();
  const { rows, server } = useTodaysPlan();
  const [text, setText] = useState('');
  const [filter, setFilter] = useState<keyof typeof FILTERS>('all');
  const clients = useNearbyClients({ search: useDebouncedValue(text.trim()) });
  const items = useMemo(
    () => (clients.data ?? []).filter(FILTERS[filter]).map((client) => ({ key: client.id, client })),
    [clients.data, filter],
  );
  const counts = [
    { label: t('call.today'), value: calls.isError ? '—' : (calls.data ?? '—') },
    { label: t('call.left'), value: server.isLoading ? '—' : rows.filter(({ status }) => status === 'planned').length },
  ];
  const head = (
    <ListPad>
      <WorkDayBar variant="pill" />
      <CountStrip counts={counts} />
      <LabelledInput inside label={t('plan.search')} value={text} onChangeText={setText} maxLength={60} />
      <TabBar
        tabs={(['all', 'mine', 'overdue'] as const).map((key) => [key, t(`call.filter_${key}`)])}
        value={filter}
        onChange={setFilter}
      />
      <QueryNotice query={clients} />
      {clients.data && items.length === 0 && <Notice text={t('plan.noClients')} />}
    </ListPad>
  );
  return (
    <CrmPage title={t('call.hub')}>
      <LongList data={items} renderItem={renderItem} ListHeaderComponent={head} />
    </CrmPage>
  );
}
