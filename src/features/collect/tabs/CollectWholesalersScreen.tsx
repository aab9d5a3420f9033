import { isolate } from '@/core/format/bidi';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { Hair } from '@/ui/looks/collect/Hair';
import { KV } from '@/ui/looks/collect/KV';
import { UpdatedLine } from '@/ui/looks/collect/UpdatedLine';

import { useWholesalerStock } from '../data/homeReads';
import { Meta, Title } from '../kit/captions';
import { Page } from '../kit/Page';
import { Paged } from '../kit/Paged';
import { useCollect } from '../kit/useCollect';
import { CollectTabs } from './CollectTabs';

export function CollectWholesalersScreen() {
  const { ctx, t } = useCollect();
  return (
    <Page title={t('collect.title')} query={useWholesalerStock()} tabs={<CollectTabs active="wholesalers" />}>
      {({ as_of, wholesalers }) => (
        <>
          <UpdatedLine ctx={ctx} asOf={as_of} />
          {wholesalers.length === 0 && <Meta text={t('collect.stock_empty')} />}
          <Paged items={wholesalers}>
            {({ name, items }) => (
              <CardRow key={name}>
                <Title text={name} />
                <Hair />
                {items.map((item) => (
                  <KV
                    key={item.name}
                    k={isolate(item.name)}
                    v={t('collect.stock_pieces', { count: item.pieces, n: fmt(item.pieces) })}
                  />
                ))}
              </CardRow>
            )}
          </Paged>
        </>
      )}
    </Page>
  );
}
