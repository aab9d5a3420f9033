import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { Chips } from '@/ui/form/Chips';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { Hair } from '@/ui/looks/collect/Hair';
import { KV } from '@/ui/looks/collect/KV';
import { Pill } from '@/ui/looks/collect/Pill';
import { UpdatedLine } from '@/ui/looks/collect/UpdatedLine';
import { tokens } from '@/ui/theme/tokens';

import { type CollectStock, type StockBatch, type StockItem, useCollectStock } from '../data/homeReads';
import { Meta, Title } from '../kit/captions';
import { lineMeta } from '../kit/InvoiceLine';
import { Across, AtEnd, Grow, Wrap } from '../kit/layout';
import { Page } from '../kit/Page';
import { Paged } from '../kit/Paged';
import { toneIn, useCollect } from '../kit/useCollect';
import { CollectTabs } from './CollectTabs';

const LEVEL_TONE = { ok: 'green', low: 'amber', out: 'red' } as const;
const BATCH_TONE = { ready: 'green', sticker: 'amber', analysis: 'blue', damaged: 'red', not_ready: 'quiet' } as const;

export function CollectStockScreen() {
  const { t } = useCollect();
  const [brand, setBrand] = useState('');
  const query = useCollectStock(brand || null);
  // the brands of the whole list, so that the chips stay when one brand's list cannot be read
  const brands = useCollectStock(null).data?.brands ?? [];
  const chips = [{ id: '', name: t('collect.stock_brand_all') }, ...brands].map(({ id, name }) => ({
    value: id,
    label: name,
    selected: id === brand,
  }));
  const head = (
    <>
      <CollectTabs active="stock" />
      {brands.length > 0 && <Chips sub a11yLabel={t('collect.stock_title')} chips={chips} onSelect={setBrand} />}
    </>
  );
  return (
    <Page title={t('collect.title')} query={query} tabs={head}>
      {(d) => <Stock key={brand} d={d} />}
    </Page>
  );
}

function Stock({ d }: { d: CollectStock }) {
  const { ctx, t } = useCollect();
  const [expanded, setExpanded] = useState<string | null>(null);
  return (
    <>
      <UpdatedLine ctx={ctx} asOf={d.as_of} />
      {d.items.length === 0 && <Meta text={t('collect.stock_empty')} />}
      <Paged items={d.items}>
        {(item) => (
          <Product
            key={item.item_no}
            item={item}
            isOpen={item.item_no === expanded}
            onPress={() => setExpanded(item.item_no === expanded ? null : item.item_no)}
          />
        )}
      </Paged>
    </>
  );
}

function Product({ item, isOpen, onPress }: { item: StockItem; isOpen: boolean; onPress: () => void }) {
  const { t, word } = useCollect();
  const { pieces, pieces_all: all } = item;
  return (
    <CardRow open={isOpen} onPress={onPress}>
      <Across>
        <Grow>
          <Title text={item.name} />
          <Meta
            text={joined(item.brand && isolate(item.brand), lineMeta(t, { batch: null, expiry: item.nearest_expiry }))}
          />
        </Grow>
        <AtEnd>
          {pieces !== null && <Title text={t('collect.stock_pieces', { count: pieces, n: fmt(pieces) })} />}
          <View>
            <Pill tone={toneIn(LEVEL_TONE, item.level)} text={word('collect.stock_', item.level)} />
          </View>
        </AtEnd>
        <View style={isOpen && styles.turned}>
          <PulseIcon name="chevd" size={16} color={tokens.textColors.secondary} />
        </View>
      </Across>
      {pieces !== null && all !== null && all > pieces && (
        <Meta text={t('collect.stock_pieces_all', { n: fmt(all) })} />
      )}
      {/* a batch may stand twice: what is ready of it, and what is damaged */}
      {isOpen && item.batches.map((batch) => <Batch key={`${batch.batch} ${batch.status}`} batch={batch} />)}
    </CardRow>
  );
}

function Batch({ batch }: { batch: StockBatch }) {
  const { t, word } = useCollect();
  return (
    <>
      <Hair />
      <KV
        k={lineMeta(t, batch) ?? ''}
        v={batch.pieces === null ? '' : t('collect.stock_pieces', { count: batch.pieces, n: fmt(batch.pieces) })}
        strong
      />
      <Wrap>
        <Pill tone={toneIn(BATCH_TONE, batch.status)} text={word('collect.batch_', batch.status)} />
        {batch.pieces === null && batch.band && <Pill tone="quiet" text={word('collect.band_', batch.band)} />}
        {batch.near_expiry && <Pill tone="red" text={t('collect.near_expiry')} />}
      </Wrap>
    </>
  );
}

const styles = StyleSheet.create({ turned: { transform: [{ rotate: '180deg' }] } });
