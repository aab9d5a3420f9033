import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { LongList } from '@/ui/list/LongList';
import { UpdatedLine } from '@/ui/looks/collect/UpdatedLine';

import { sortExpiry } from '../data/expiry';
import { type ExpiryInvoice, useCollectExpiry } from '../data/homeReads';
import { Meta } from '../kit/captions';
import { ExpiryRow } from '../kit/expiryCards';
import { Page } from '../kit/Page';
import { useCollect } from '../kit/useCollect';

export function CollectExpiryScreen() {
  const { ctx, t } = useCollect();
  const query = useCollectExpiry();
  const { data } = query;
  const rows = useMemo(() => sortExpiry(data?.invoices ?? []), [data]);
  const head = (
    <View style={styles.row}>
      <UpdatedLine ctx={ctx} asOf={data?.as_of} />
      <Meta text={t('collect.exp_check_sub')} />
      {rows.length === 0 && <Meta text={t('collect.exp_empty')} />}
    </View>
  );
  return (
    <Page
      title={t('collect.exp_check_title')}
      query={query}
      scroll={({ refreshControl }) => (
        <LongList data={rows} renderItem={drawRow} ListHeaderComponent={head} refreshControl={refreshControl} />
      )}
    >
      {() => null}
    </Page>
  );
}

const drawRow = ({ item }: { item: ExpiryInvoice }) => (
  <View style={styles.row}>
    <ExpiryRow r={item} />
  </View>
);

const styles = StyleSheet.create({ row: { gap: 6, paddingBottom: 12 } });
