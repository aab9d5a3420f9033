import { useCallback, useMemo, useState } from 'react';

import { useNav } from '@/core/feature/useNav';
import { useT } from '@/core/lang/useT';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';

import { useFieldUser } from '../../base/fieldUser';
import { CountStrip } from '../../kit/CountStrip';
import { CrmPage } from '../../kit/CrmPage';
import { TONES } from '../../kit/ink';
import { ListPad } from '../../kit/ListPad';
import { Notice } from '../../kit/Notice';
import { QueryNotice } from '../../kit/QueryNotice';
import { TabBar } from '../../kit/TabBar';
import { visitDetailPath } from '../../links';
import type { CrmVisit } from '../../workday/crmVisit';
import { useLocalVisits, useVisitsFeed } from '../../workday/visitReads';
import { RANGES, rangeToFromDate, type VisitRange, withUnseen } from '../model/visitRows';
import { VisitCard } from '../VisitCard';

const LIMIT = 200;

export function VisitsListScreen() {
  const t = useT();
  const nav = useNav();
  const { id: userId } = useFieldUser();
  const [range, setRange] = useState<VisitRange>('week');
  const from = useMemo(() => rangeToFromDate(range), [range]);
  const feed = useVisitsFeed({ from, limit: LIMIT });
  const local = useLocalVisits();
  const items = useMemo(() => {
    // a visit that was sent after the list came is in neither, until the next list has it
    const unseen = local.filter(
      ({ sync_status, updated_at }) => sync_status !== 'synced' || Date.parse(updated_at) >= feed.dataUpdatedAt,
    );
    return withUnseen(feed.data ?? [], unseen, from).map((visit) => ({ key: visit.id, visit }));
  }, [feed.data, feed.dataUpdatedAt, local, from]);
  const showRep = items.some(({ visit }) => visit.rep_id !== userId);
  const renderItem = useCallback(
    ({ item: { visit } }: { item: { visit: CrmVisit } }) => (
      <ListPad>
        <VisitCard visit={visit} showRep={showRep} onPress={() => nav.open(visitDetailPath(visit.id))} />
      </ListPad>
    ),
    [nav, showRep],
  );

  const fenced = (isInside: boolean) => items.filter(({ visit }) => visit.end_in_geofence === isInside).length;
  const counts = [
    { label: t('visits.title'), value: items.length },
    { label: t('visits.inFence'), value: fenced(true), color: TONES.green.fg },
    { label: t('visits.outOfFence'), value: fenced(false), color: TONES.red.fg },
  ];
  const head = (
    <ListPad>
      <TabBar tabs={RANGES.map((key) => [key, t(`visits.range.${key}`)])} value={range} onChange={setRange} />
      <QueryNotice query={feed} />
      {feed.data && <CountStrip counts={counts} />}
      {feed.data?.length === LIMIT && <Notice warn text={t('visits.newestOnly', { n: LIMIT })} />}
      {feed.data && items.length === 0 && <Notice text={t('visits.none')} />}
    </ListPad>
  );
  return (
    <CrmPage title={t('visits.log')}>
      <LongList data={items} renderItem={renderItem} ListHeaderComponent={head} refreshControl={<PullToRefresh />} />
    </CrmPage>
  );
}
