import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { joined } from '@/core/format/joined';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { formatInt } from '@/ui/looks/glass/figures';
import { GlassIconBtn } from '@/ui/looks/glass/GlassIconBtn';

import { type ClientListRow, LIST_GROUPS, type ListGroup } from '../../clientbook/clientListPage';
import { useSpecialityName } from '../../clientbook/useSpecialityName';
import { Hint } from '../../kit/captions';
import { CrmPage } from '../../kit/CrmPage';
import { failedLine } from '../../kit/failureText';
import { LabelledInput } from '../../kit/LabelledInput';
import { Notice, Waiting } from '../../kit/Notice';
import { TabBar } from '../../kit/TabBar';
import { clientPath, NEW_CLIENT_PATH } from '../../links';
import { useMyList } from '../data/myList';
import { ListRow } from '../parts/ListRow';

/** The employee's own clients. */
export function ClientsList() {
  const ctx = useCtx(useNow());
  const nav = useNav();
  const specialityName = useSpecialityName();
  const { t } = ctx;
  const [group, setGroup] = useState<ListGroup>('main');
  const [text, setText] = useState('');
  const asked = useDebouncedValue(text).trim();
  const { query, rows, counts, isFromPhone } = useMyList(group, asked);
  const items = useMemo(() => rows.map((row) => ({ key: row.client_id, row })), [rows]);
  const draw = useCallback(
    ({ item: { row } }: { item: { row: ClientListRow } }) => (
      <ListRow
        ctx={ctx}
        row={row}
        speciality={row.speciality_code && specialityName(row.speciality_code)}
        onPress={() => nav.open(clientPath(row.client_id))}
      />
    ),
    [ctx, nav, specialityName],
  );
  const failed = failedLine(t, 'myDay.clients.failed', query.error);
  const retry = () => void (query.isFetchNextPageError ? query.fetchNextPage() : query.refetch());
  function readOn(): void {
    if (query.hasNextPage && !query.isError) void query.fetchNextPage({ cancelRefetch: false });
  }
  function footer() {
    if (query.isPending || query.isFetchingNextPage) return <Waiting />;
    if (failed) return <Notice text={failed} onRetry={retry} />;
    return rows.length === 0 ? <Notice text={t(asked ? 'clientList.noneFound' : 'clientList.none')} /> : null;
  }
  return (
    <CrmPage
      title={t('clientList.title')}
      end={
        <GlassIconBtn
          icon="person-add-outline"
          label={t('addClient.title')}
          onPress={() => nav.open(NEW_CLIENT_PATH)}
        />
      }
    >
      <View style={styles.controls}>
        <LabelledInput inside label={t('clientList.search')} value={text} onChangeText={setText} maxLength={60} />
        <TabBar
          tabs={LIST_GROUPS.map((key) => [key, joined(t(`clientList.${key}`), counts && formatInt(counts[key])) ?? ''])}
          value={group}
          onChange={setGroup}
        />
        <Hint tone="amber" text={isFromPhone && t('clientList.fromPhone')} />
      </View>
      <LongList
        key={`${group}/${asked}`}
        data={items}
        renderItem={draw}
        onEndReached={readOn}
        refreshControl={<PullToRefresh />}
        ListFooterComponent={footer()}
      />
    </CrmPage>
  );
}

const styles = StyleSheet.create({ controls: { gap: 8, paddingHorizontal: 16, paddingBottom: 4 } });
