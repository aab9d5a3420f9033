import { useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { useT } from '@/core/lang/useT';
import { useAuthStore } from '@/core/session/sessionStore';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { formatInt } from '@/ui/looks/glass/figures';
import { CrmOnly } from '@/ui/page/guard/CrmOnly';

import { ChoiceChips } from '../../kit/ChoiceChips';
import { CountStrip } from '../../kit/CountStrip';
import { CrmPage } from '../../kit/CrmPage';
import { failedLine } from '../../kit/failureText';
import { TONES } from '../../kit/ink';
import { ListPad } from '../../kit/ListPad';
import { look } from '../../kit/look';
import { Notice, Waiting } from '../../kit/Notice';
import {
  BONUS_ALERTS_PATH,
  BONUS_REPORT_PATH,
  BONUS_STOCK_PATH,
  bonusRequestPath,
  NEW_BONUS_PATH,
  PROVINCE_BALANCE_PATH,
} from '../../links';
import { useBonusRequestsPaged, useBonusStatusRows } from '../data/bonusReads';
import type { BonusRequest } from '../data/bonusRecords';
import { bonusCounts, STATUS_TABS } from '../model/bonusWords';
import { BonusCard } from '../parts/BonusCard';
import { DispensedCard } from '../parts/DispensedCard';
import { NotificationsBell } from '../parts/NotificationsBell';
import { QuickAction } from '../parts/QuickAction';

const ACTIONS = [
  { key: 'new', flag: 'bonus_edit', path: NEW_BONUS_PATH, icon: 'gift', tone: 'red' },
  { key: 'stock', flag: 'bonus_stock_view', path: BONUS_STOCK_PATH, icon: 'cube-outline', tone: 'blue' },
  { key: 'province', flag: 'bonus_view', path: PROVINCE_BALANCE_PATH, icon: 'people-outline', tone: 'green' },
  { key: 'report', flag: 'bonus_view', path: BONUS_REPORT_PATH, icon: 'stats-chart-outline', tone: 'gray' },
  { key: 'alerts', flag: 'bonus_approve', path: BONUS_ALERTS_PATH, icon: 'options-outline', tone: 'amber' },
] as const;

function Counts() {
  const t = useT();
  const { data } = useBonusStatusRows();
  if (!data) return null;
  const { total, pending, delivered } = bonusCounts(data);
  return (
    <CountStrip
      counts={[
        { label: t('bonusApp.total'), value: formatInt(total) },
        { label: t('bonus.pending'), value: formatInt(pending), color: TONES.amber.fg },
        { label: t('bonus.delivered'), value: formatInt(delivered), color: TONES.blue.fg },
      ]}
    />
  );
}

/** Free goods for clients: what was asked for, and the ways into the rest. */
export function BonusIndex({ unread = 0 }: { unread?: number }) {
  const ctx = useCtx(useNow());
  const { t } = ctx;
  const nav = useNav();
  const rights = useAuthStore(({ permissions }) => permissions);
  const [status, setStatus] = useState<string>('all');
  const { query, rows } = useBonusRequestsPaged({ status });
  const items = useMemo(() => rows.map((request) => ({ key: request.id, request })), [rows]);
  const open = useCallback((id: string) => nav.open(bonusRequestPath(id)), [nav]);
  const draw = useCallback(
    ({ item: { request } }: { item: { request: BonusRequest } }) => (
      <ListPad>
        <BonusCard ctx={ctx} request={request} onOpen={open} />
      </ListPad>
    ),
    [ctx, open],
  );

  const failed = failedLine(t, 'fieldRead.failed', query.error);
  const retry = () => void (query.isFetchNextPageError ? query.fetchNextPage() : query.refetch());
  function readOn(): void {
    if (query.hasNextPage && !query.isError) void query.fetchNextPage({ cancelRefetch: false });
  }
  function footer() {
    if (query.isPending || query.isFetchingNextPage) return <Waiting />;
    if (failed) return <Notice text={failed} onRetry={retry} />;
    return rows.length === 0 ? <Notice text={t('bonusApp.none')} /> : null;
  }
  const head = (
    <ListPad>
      <View style={look.wrap}>
        {ACTIONS.filter(({ flag }) => rights?.[flag]).map(({ key, path, icon, tone }) => (
          <QuickAction
            key={key}
            icon={icon}
            tone={tone}
            title={t(`bonusApp.go_${key}`)}
            subtitle={t(`bonusApp.go_${key}_sub`)}
            onPress={() => nav.open(path)}
          />
        ))}
      </View>
      <CrmOnly>
        <DispensedCard />
      </CrmOnly>
      <Counts />
      <ChoiceChips
        label={t('bonusApp.status')}
        choices={STATUS_TABS.map(([value, key]) => [value, t(key)])}
        value={status}
        onPick={setStatus}
      />
    </ListPad>
  );
  return (
    <CrmPage title={t('bonusApp.title')} end={<NotificationsBell unread={unread} />}>
      <LongList
        data={items}
        renderItem={draw}
        onEndReached={readOn}
        refreshControl={<PullToRefresh />}
        ListHeaderComponent={head}
        ListFooterComponent={footer()}
      />
    </CrmPage>
  );
}
