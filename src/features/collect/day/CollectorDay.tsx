import { useMemo, useState } from 'react';

import { isolate } from '@/core/format/bidi';
import { clock } from '@/core/format/days';
import { sumOf } from '@/core/format/sumOf';
import type { TextKey } from '@/core/lang/i18n';
import { loadMessage } from '@/ui/looks/collect/collectText';
import { Loading } from '@/ui/looks/collect/Loading';
import { MessageCard } from '@/ui/looks/collect/MessageCard';
import { SectionHead } from '@/ui/looks/collect/SectionHead';

import { useCollectAccounts } from '../data/accountReads';
import { useCollectHome, useMyVisits } from '../data/homeReads';
import { position, usePosition } from '../data/position';
import { AmountRow } from '../kit/AmountRow';
import { Choice } from '../kit/Choice';
import { Column } from '../kit/layout';
import { Paged } from '../kit/Paged';
import { SearchLink } from '../kit/SearchLink';
import { useCollect } from '../kit/useCollect';
import { collectAccountPath } from '../links';
import { ClientRow } from './ClientRow';
import { ClientsMap } from './ClientsMap';
import { collectorHome } from './collectorHome';
import { MonthRing } from './MonthRing';
import { useDayPlan } from './useDayPlan';

/** A pharmacy collector's day: the month so far, whom to visit, and who was visited. */
export function CollectorDay() {
  const { ctx, t, word, today } = useCollect();
  const accounts = useCollectAccounts(null);
  const home = useCollectHome('month').data;
  const visits = useMyVisits(today).data?.visits ?? [];
  const pos = usePosition(position);
  const plan = useDayPlan(today);
  const [view, setView] = useState<'list' | 'map'>('list');
  const rows = accounts.data?.accounts;
  const { nearby, all } = useMemo(() => collectorHome(rows ?? [], pos), [rows, pos]);
  if (!rows)
    return accounts.isError ? (
      <MessageCard
        icon="alert"
        body={loadMessage(ctx, accounts.error)}
        action={t('collect.try_again')}
        onAction={() => void accounts.refetch()}
      />
    ) : (
      <Loading />
    );

  const section = (title: TextKey, clients: typeof all) =>
    clients.length > 0 && (
      <>
        <SectionHead title={t(title)} />
        <Paged items={clients}>
          {({ account, distance }) => (
            <ClientRow
              key={account.cust_acc}
              account={account}
              distance={distance}
              planned={plan.has(account.cust_acc)}
              onPlan={() => plan.toggle(account.cust_acc)}
            />
          )}
        </Paged>
      </>
    );
  return (
    <Column>
      {home && (
        <MonthRing
          collected={home.collected_month_iqd}
          owed={sumOf(rows, ({ open_iqd }) => open_iqd)}
          clients={rows.length}
        />
      )}
      <SearchLink />
      {visits.length > 0 && <SectionHead title={t('collect.day_visits')} />}
      {visits.map(({ id, name, cust_acc, at, outcome, received_iqd }) => (
        <AmountRow
          key={id}
          title={name}
          meta={`${isolate(clock(at))} · ${word('collect.outcome_', outcome)}`}
          amount={received_iqd}
          path={collectAccountPath(cust_acc)}
        />
      ))}
      {section(
        'collect.day_plan',
        [...nearby, ...all].filter(({ account }) => plan.has(account.cust_acc)),
      )}
      <Choice
        label={t('collect.day_clients')}
        values={['list', 'map']}
        value={view}
        textOf={(each) => t(`collect.day_${each}`)}
        onChange={setView}
      />
      {view === 'map' && <ClientsMap rows={rows} pos={pos} />}
      {view === 'list' && section('collect.day_nearby', nearby)}
      {view === 'list' && section('collect.day_clients', all)}
    </Column>
  );
}
