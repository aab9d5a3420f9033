import { useLocalSearchParams } from 'expo-router';
import { type ReactElement, useEffect } from 'react';

import { recordsOf } from '@/core/feature/parse';
import { useCtx } from '@/core/feature/useCtx';
import { useIsLookedAt } from '@/core/feature/useInView';
import { useNow } from '@/core/feature/useNow';

import { invalidate } from '../../base/invalidate';
import { usePendingAreaRequests } from '../../clientbook/areas';
import { useClientChanges } from '../../clientbook/clientChanges';
import { AREA_REQUESTS_KEY, CLIENT_CHANGES_KEY } from '../../clientbook/clientKeys';
import { Label } from '../../kit/captions';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { failedLine } from '../../kit/failureText';
import { Notice, Waiting } from '../../kit/Notice';
import { parseWaitingClient } from '../data/waitingClient';
import { groupChanges } from '../model/changeGroups';
import { AddCard } from '../review/AddCard';
import { AreaRequestCard } from '../review/AreaRequestCard';
import { ChangeCard } from '../review/ChangeCard';
import { GroupCard } from '../review/GroupCard';

type Card = ReactElement<{ focused?: boolean }>;

const refresh = () => invalidate(CLIENT_CHANGES_KEY, AREA_REQUESTS_KEY);
const isFocused = ({ props }: Card): boolean => props.focused === true;
const first = <Item,>(items: readonly Item[], goes: (item: Item) => boolean): Item[] =>
  items.toSorted((a, b) => Number(goes(b)) - Number(goes(a)));

/** What waits for an approver, and the employee's own requests. What a notification has named stands on top. */
export function ClientChangesScreen() {
  const ctx = useCtx(useNow());
  const { focus } = useLocalSearchParams<{ focus?: string }>();
  const { data, error, isPending } = useClientChanges();
  const areas = usePendingAreaRequests().data ?? [];
  const isLookedAt = useIsLookedAt();
  useEffect(() => {
    if (isLookedAt) refresh();
  }, [isLookedAt]);

  const sections: [key: 'changes' | 'clients' | 'areas' | 'mine', cards: Card[]][] = [
    [
      'changes',
      groupChanges(data?.waiting ?? []).map((g) => (
        <GroupCard key={g.clientId} ctx={ctx} g={g} focused={[...g.pins, ...g.others].some(({ id }) => id === focus)} />
      )),
    ],
    [
      'clients',
      recordsOf(data?.waiting_clients, parseWaitingClient).map((client) => (
        <AddCard
          key={client.assignment_id}
          ctx={ctx}
          client={client}
          focused={String(client.assignment_id) === focus}
        />
      )),
    ],
    [
      'areas',
      areas.map((request) => (
        <AreaRequestCard key={request.id} ctx={ctx} request={request} focused={request.id === focus} />
      )),
    ],
    ['mine', (data?.mine ?? []).map((c) => <ChangeCard key={c.id} ctx={ctx} c={c} />)],
  ];
  const filled = sections.filter(([, cards]) => cards.length > 0);
  const failed = failedLine(ctx.t, data ? 'clientChange.old' : 'clientChange.loadFailed', error);
  return (
    <CrmPage title={ctx.t('clientChange.title')}>
      <CrmScroll refresh>
        {isPending && <Waiting />}
        {failed && <Notice warn={data !== undefined} text={failed} onRetry={refresh} />}
        {data && !failed && filled.length === 0 && <Notice text={ctx.t('clientChange.none')} />}
        {first(filled, ([, cards]) => cards.some(isFocused)).map(([key, cards]) => (
          <Section key={key} title={ctx.t(`clientChange.section_${key}`)} cards={first(cards, isFocused)} />
        ))}
      </CrmScroll>
    </CrmPage>
  );
}

const Section = ({ title, cards }: { title: string; cards: Card[] }) => (
  <>
    <Label text={title} />
    {cards}
  </>
);
