import { View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { StateCard } from '@/ui/status/StateCard';

import { collectionsRead } from '../data/apiPaths';
import { useSocialRead } from '../data/useSocialRead';
import { Hint } from '../kit/Hint';
import { look } from '../kit/look';
import { SocialGate } from '../kit/SocialGate';
import type { SocialBase } from '../kit/useSocialBase';
import { Waiting, waitOf } from '../kit/Waiting';
import { newCollectionPath } from '../links';
import { CollectionList } from './CollectionList';
import { parseCollections } from './data/collection';

export function CollectionsTab({ base }: { base: SocialBase }) {
  const { ctx, nav } = base;
  const read = useSocialRead(collectionsRead(), parseCollections);
  const wait = waitOf(read);
  return (
    <SocialGate read={read}>
      <DockScrollView refreshControl={<PullToRefresh />}>
        {wait ? (
          <Waiting state={wait} onRetry={read.refresh} />
        ) : (
          <View style={[look.stack, look.aboveFab]}>
            <Hint text={ctx.t('social.collection_note')} />
            <CollectionList base={base} collections={read.data ?? []} />
            {read.data?.length === 0 && <StateCard icon="image" title={ctx.t('inbox.nothing_here_yet')} />}
            <GhostButton
              icon="plus"
              label={ctx.t('social.new_collection')}
              onPress={() => nav.open(newCollectionPath())}
            />
          </View>
        )}
      </DockScrollView>
    </SocialGate>
  );
}
