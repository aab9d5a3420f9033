import { View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { useReturnsInbox } from '@/features/collect/inboxReads';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { CollectPage } from '@/ui/looks/collect/CollectPage';
import { KV } from '@/ui/looks/collect/KV';
import { Pill } from '@/ui/looks/collect/Pill';
import { IconButton } from '@/ui/read/IconButton';

import { DockedPage } from './DockedPage';
import { LiveCards } from './kit/LiveCards';
import { useSay } from './kit/useSay';

/** A whole collection page on one read, with a footer over a dock. Sign in as the collector, then open `/dev/collect`. */
export const CollectDemoPage = () => (
  <DockedPage>
    <Returns />
  </DockedPage>
);

function Returns() {
  const say = useSay();
  const ctx = useCtx(useNow());
  const query = useReturnsInbox();
  return (
    <CollectPage
      ctx={ctx}
      title={say('المرتجعات', 'Returns')}
      query={query}
      scroll={(slot) => <DockScrollView {...slot} />}
      // a browser cannot pull the list down
      trailing={<IconButton icon="refresh" label={say('تحديث', 'Refresh')} onPress={() => void query.refetch()} />}
      footer={({ waiting, mine }) => (
        <KV k={say('المجموع', 'In all')} v={String(waiting.length + mine.length)} strong />
      )}
    >
      {({ waiting, mine }) => (
        <View style={{ gap: 10 }}>
          <LiveCards />
          {[...waiting, ...mine].map(({ id, status }) => (
            <CardRow key={id}>
              <KV k={say('رقم المرتجع', 'Return')} v={`R-${id}`} strong />
              {status === 'approved' ? (
                <Pill tone="green" text={say('مقبول', 'Approved')} />
              ) : (
                <Pill tone="amber" text={say('بانتظار القرار', 'Waiting')} />
              )}
            </CardRow>
          ))}
        </View>
      )}
    </CollectPage>
  );
}
