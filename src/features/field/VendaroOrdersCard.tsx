import { useState } from 'react';
import { View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { joined } from '@/core/format/joined';
import { useT } from '@/core/lang/useT';
import { useEntitlement } from '@/core/session/entitlements';
import { Skeleton } from '@/ui/status/Skeleton';

import { isForbidden } from './clientbook/reorderReads';
import { totalPieces, useVendaroOrders, type VendaroOrder } from './clientbook/vendaroOrders';
import { Hint } from './kit/captions';
import { FileCard } from './kit/FileCard';
import { look } from './kit/look';
import { TextLink } from './kit/TextLink';
import { clientOrdersPath } from './links';
import { OrderRow, piecesText } from './OrderRow';
import { OrderSheet } from './OrderSheet';

const SHOWN = 3;

/** A client's latest orders in the ordering channel. Whoever may not see them sees no card. */
export function VendaroOrdersCard({ clientId }: { clientId: string }) {
  const t = useT();
  const nav = useNav();
  const hasList = useEntitlement('crm');
  const { data: orders, error, isPending } = useVendaroOrders(clientId);
  const [open, setOpen] = useState<VendaroOrder | null>(null);
  if (isForbidden(error)) return null;
  const count = orders?.length ?? 0;
  const sums = joined(t('vendaroOrders.count', { count, n: count }), piecesText(t, totalPieces(orders ?? [])));
  return (
    <FileCard icon="cube-outline" title={t('vendaroOrders.title')}>
      {isPending ? (
        <Bars />
      ) : (
        <Hint text={count > 0 ? sums : t(orders ? 'vendaroOrders.none' : 'vendaroOrders.failed')} />
      )}
      {orders?.slice(0, SHOWN).map((order, at) => (
        // oxlint-disable-next-line react/no-array-index-key -- orders have no id
        <OrderRow key={at} o={order} onPress={() => setOpen(order)} />
      ))}
      {hasList && count > SHOWN && (
        <TextLink label={t('vendaroOrders.all')} onPress={() => nav.open(clientOrdersPath(clientId))} />
      )}
      <OrderSheet o={open} onClose={() => setOpen(null)} />
    </FileCard>
  );
}

const Bars = () => (
  <View accessible role="progressbar" accessibilityLabel={useT()('myDay.loading')} style={look.stack}>
    <Skeleton style={{ width: '45%', height: 12 }} />
    {[0, 1, 2].map((row) => (
      <View key={row} style={look.line}>
        <Skeleton style={{ width: 34, height: 34 }} />
        <Skeleton style={{ width: '60%', height: 14 }} />
      </View>
    ))}
  </View>
);
